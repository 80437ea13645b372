#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The files in the player's data folder. Paths are relative to that folder, with "/" between names. A path that leads
// out of it is treated like a missing file. Bytes are stored in strings. Main thread only.
namespace UserFiles {

std::optional<std::string> Read(std::string_view path);
// Replaces the whole file, or leaves the old one if the write fails. Creates missing folders too.
bool Write(std::string_view path, std::string_view bytes);
// Writes on a worker. Calls `done` in a later frame with true if the write has worked.
void WriteLater(std::string_view path, std::string bytes, std::function<void(bool)> done = {});
bool Append(std::string_view path, std::string_view bytes);

// These two write data that the player would miss. They store two copies, in case one gets damaged, and the data
// survives a power cut. If the disk is full, WriteDurably also uses the reserve (SetReserve).
bool WriteDurably(std::string_view path, std::string_view bytes);
void WriteDurablyLater(std::string_view path, const std::string& bytes);
// Returns the copies that WriteDurably has written, if they can be read. Use the first one with valid content.
std::vector<std::string> ReadCopies(std::string_view path);

// The game reserves some disk space for the player's own data. `giveBack` must free a part of it, and return false if
// nothing is left.
void SetReserve(bool (*giveBack)());
bool TakeReserve();
bool HasTakenReserve();

// Replaces `to` if it exists.
bool Move(std::string_view from, std::string_view to);
// Cuts the file to this length without a copy, because a full disk has no room for one. Returns false if the file is
// missing or shorter.
bool Shorten(std::string_view path, int64_t bytes);
// Deletes a file and its second copy, or a folder with everything in it. Also returns true if there was nothing to
// delete.
bool Delete(std::string_view path);
bool MakeFolder(std::string_view path);

bool Exists(std::string_view path);
bool IsFolder(std::string_view path);
std::optional<int64_t> Size(std::string_view path);
// These two return the names of the files, or of the folders, directly in a folder, sorted. "" is the data folder.
std::vector<std::string> List(std::string_view folder);
std::vector<std::string> ListFolders(std::string_view folder);

// In bytes.
int64_t FreeSpace();

// Returns the full path, for libraries that open a file themselves. Empty if `path` leads out of the data folder.
std::filesystem::path PathOf(std::string_view path);

// For tests: pretends that the disk has only this much space left. Writes use it up. If it is 0, Preferences can't be
// saved either.
void PretendFreeSpace(std::optional<int64_t> bytes);
bool IsPretendingFull();

}  // namespace UserFiles

// Returns whether a relative path stays inside its folder: it has no "..", no "\" and no "/" at its start.
bool StaysInFolder(std::string_view path);
// Reads any file on the disk. Returns nullopt if that fails. Safe to call on every thread.
std::optional<std::string> ReadWholeFile(const std::filesystem::path& file);
// Makes sure that a file's content, or a folder's list of names, survives a power cut. Safe to call on every thread.
bool FlushToDisk(const std::filesystem::path& fileOrFolder);
