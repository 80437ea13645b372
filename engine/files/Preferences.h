#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// The saved state: one name space of integers, floats and texts. An entry of one form answers the default in another.
// Reads and writes are in memory; all changes of a frame reach the disk together at its end, so no kill can part them.
// It is kept in two files, for the day on which one of them is damaged. When the disk takes nothing the game is told so
// once in the log and goes on in memory.
namespace Preferences {

using Value = std::variant<int32_t, float, std::string>;

// In the data folder. One that cannot be read is kept beside the new one, as "<name>.unreadable-1" and so on.
inline constexpr std::string_view kFile = "preferences.db";
inline constexpr std::string_view kSpareFile = "preferences-spare.db";

int32_t GetInt(std::string_view key, int32_t otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = {});

void SetInt(std::string_view key, int32_t value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);

bool Has(std::string_view key);
void Delete(std::string_view key);
void DeleteAll();

// Writes all changes before it returns; false when the disk did not take them.
bool Save();

// Calls `next` once the disk has all that this frame changes, or refuses it; at once when nothing waits to be written.
// It may not change any.
void OnceSaved(std::function<void()> next);

// What the start has found, and done about it.
enum class Damage {
  None,
  // The spare file had everything.
  Mended,
  // What could be read of both files is there.
  Partial,
  // Nothing could be read of either file.
  Lost
};
Damage FoundDamage();

// Removes the damaged files that were kept aside.
void DeleteDamaged();

// For the game to tell its player: the disk refuses changes, and there is no reserve (UserFiles) left.
bool HasFailedToSave();

// Another process has the preferences open. Nothing is saved then.
bool AreInUse();
enum class LockResult {
  Refused,
  // The files are ours, and take what is in memory.
  Granted,
  // The files are ours, but hold what the start has not seen, such as the other process's changes: what is in memory
  // counts no more, and the game has to begin anew.
  Outdated
};
// Where the start could not open the files for writing: tries again.
LockResult LockFiles();
// As the game begins anew: what another process has saved takes the place of what is in memory.
void Reload();

// For the driver and the developer panels: the keys in alphabetical order, and entries in whatever form they have.
std::vector<std::string> Keys();
std::optional<Value> Get(std::string_view key);
void Set(std::string_view key, Value value);

// The last pass of a frame. With workers the frame does not wait for the disk, unless it is the last one for a while.
void EndFrame(bool rests = false);

}  // namespace Preferences
