#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

// The local store: the device's key-value storage for integers, floats and texts. Reads and writes happen in memory. At
// the end of a frame, all its changes are written to the disk together, so a killed game never leaves half of them. Two
// files hold the same data, in case one gets damaged. If the disk refuses to write, this is logged once, and the game
// goes on in memory.
// Each entry has one type: GetInt returns the default if the entry is a text.
namespace Preferences {

using Value = std::variant<int32_t, float, std::string>;

// These two files are in the data folder. A damaged one is kept as "<name>.unreadable-1", "-2" and so on, and replaced
// by a new one.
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

// Writes all changes before it returns. Returns false if the disk refuses them.
bool Save();

// Calls `next` when all changes of this frame are on the disk, or the disk has refused them. If there is nothing to
// write, that can be at once. `next` must not change any entries.
void OnceSaved(std::function<void()> next);

// What was damaged when the files were opened.
enum class Damage {
  None,
  // The main file was damaged or missing, but the spare file had everything.
  Mended,
  // Neither file was whole. All entries that could be read have been kept.
  Partial,
  // Nothing could be read from either file.
  Lost
};
Damage FoundDamage();

// Deletes all damaged databases that were kept, also those of other stores.
void DeleteDamaged();

// True if changes can't be saved: the disk refuses them, and the reserve of disk space is used up
// (UserFiles::SetReserve). The game then tells the player.
bool HasFailedToSave();

// True if another process has the files open. This process can't save anything then.
bool AreInUse();
enum class LockResult {
  Refused,
  // This process may write to the files. What is in memory is saved there.
  Granted,
  // This process may write to the files, but they contain entries that it has never read, such as changes of another
  // process. Restart the game, which calls Reload. Until then nothing is saved.
  Outdated
};
// If the files could not be opened for writing at the start, tries that again.
LockResult LockFiles();
// Call this when the game starts over. If LockFiles has returned Outdated, the entries from the files replace those in
// memory.
void Reload();

// These three work with entries of any type. Keys are sorted.
std::vector<std::string> Keys();
std::optional<Value> Get(std::string_view key);
void Set(std::string_view key, Value value);

// For App, at the end of each frame: writes the changes. With worker threads the frame doesn't wait for the disk. But
// if `rests` is true, because the app goes to the background, it waits.
void EndFrame(bool rests = false);

}  // namespace Preferences
