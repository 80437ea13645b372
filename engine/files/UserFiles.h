#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The files in the player's data folder. Paths are relative to it, with "/" between folders; one that would leave it
// names nothing. Bytes are kept in strings. Main thread only.
namespace UserFiles {

std::optional<std::string> Read(std::string_view path);
// Whole or not at all: the old file stays until the new one is complete. Makes the folders on the way.
bool Write(std::string_view path, std::string_view bytes);
// Writes on a worker; `done` hears in a later frame whether it worked.
void WriteLater(std::string_view path, std::string bytes, std::function<void(bool)> done = {});
bool Append(std::string_view path, std::string_view bytes);

// What the player would miss stands in two files, in case one is damaged, takes the reserve of a full disk, and
// outlives a power cut from then on.
bool WriteDurably(std::string_view path, std::string_view bytes);
void WriteDurablyLater(std::string_view path, const std::string& bytes);
// Both copies of the file as they are now; the reader takes the first one that makes sense to him.
std::vector<std::string> ReadCopies(std::string_view path);

// `giveBack` frees some of the room that the game holds for the player's own data; false when none is left.
void SetReserve(bool (*giveBack)());
bool TakeReserve();
bool HasTakenReserve();

// Replaces a file that is there.
bool Move(std::string_view from, std::string_view to);
// In place, as a full disk has no room for a second file. False when it is not there or not that long.
bool Shorten(std::string_view path, int64_t bytes);
// A file, with its second one, or a folder with all in it. True when it is gone, also if it never was there.
bool Delete(std::string_view path);
bool MakeFolder(std::string_view path);

bool Exists(std::string_view path);
bool IsFolder(std::string_view path);
std::optional<int64_t> Size(std::string_view path);
// The names of the files, or of the folders, directly in a folder, in alphabetical order. "" is the data folder.
std::vector<std::string> List(std::string_view folder);
std::vector<std::string> ListFolders(std::string_view folder);

// In bytes.
int64_t FreeSpace();

// The place on the disk, for libraries that open a file themselves; empty for a path that leaves the data folder.
std::filesystem::path PathOf(std::string_view path);

// For tests: there is only this much room from now on, and writes use it up. With 0 the preferences fail too.
void PretendFreeSpace(std::optional<int64_t> bytes);
bool IsPretendingFull();

}  // namespace UserFiles

// Whether a relative path stays inside the folder that it starts from: no "..", no leading "/", no "\".
bool StaysInFolder(std::string_view path);
// Any file on the disk, or none. For every thread.
std::optional<std::string> ReadWholeFile(const std::filesystem::path& file);
// What a file holds, or which names stand in a folder, outlives a power cut from then on. For every thread.
bool FlushToDisk(const std::filesystem::path& fileOrFolder);
