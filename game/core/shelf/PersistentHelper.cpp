/*
 * Keeps a list of usable folders in order of preference, and reads and writes files through it.
 * The list is filled at the first request and then kept. Lookups take the first folder that has
 * the file, so a file must not stay behind in an earlier folder when its new content goes to a
 * later one. Folders are full paths, but UserFiles works with paths relative to the data folder,
 * so UserPath converts them before each access.
 */
#include "game/core/shelf/PersistentHelper.h"

#include <algorithm>

#include "engine/device/System.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/objects/PerApp.h"

namespace {

namespace fs = std::filesystem;

constexpr std::string_view kInternalFolders[] = {"device/storage/emulated/0/Android/data/game.cinnamonmanor/files",
                                                 "device/data/data/game.cinnamonmanor/files"};
constexpr std::string_view kExternalFolders[] = {"device/storage/sdcard0", "device/storage/sdcard1",
                                                 "device/mnt/sdcard"};

PerApp<std::vector<std::string>> _persistentDataPaths;

// The file "x" needn't exist. It only serves to get the path of the folder around it.
std::string DataFolder() { return UserFiles::PathOf("x").parent_path().string(); }

// Returns the file's path relative to the data folder, as UserFiles needs it.
std::string UserPath(const std::string& folder, std::string_view relativePath) {
  // A path that would leave the folder becomes "..", which names a folder and no file, so
  // FileExists doesn't find it.
  if (!StaysInFolder(relativePath)) return "..";
  // With the data folder "/data", the folder "/data/device/mnt/sdcard" and the file "a/b.txt" give
  // "device/mnt/sdcard/a/b.txt". This compares only the texts of the paths, so it also works for
  // files that don't exist yet.
  return (fs::path(folder) / relativePath).lexically_relative(DataFolder()).generic_string();
}

void MakeFolder(const std::string& folder) {
  // The folder is empty if a file lies directly in the data folder.
  if (folder.empty() || UserFiles::IsFolder(folder)) return;
  Log::Info("creating directory: ", UserFiles::PathOf(folder).string());
  UserFiles::MakeFolder(folder);
}

// Adds at most one folder per call, so later candidates are only tried if the earlier ones fail.
void AddFirstUsable(std::span<const std::string_view> candidates) {
  for (const std::string_view candidate : candidates) {
    // Only the last part of a candidate may be created. For "device/storage/sdcard0",
    // "device/storage" must exist already.
    if (!UserFiles::IsFolder(fs::path(candidate).parent_path().string())) continue;
    MakeFolder(std::string(candidate));
    const std::string path = UserFiles::PathOf(candidate).string();
    if (PersistentHelper::IsDirectoryWritable(path)) return _persistentDataPaths->push_back(path);
    Log::Warning("persistent data path not writable: ", path);
  }
}

// If this fails, no incomplete file is left behind.
bool SaveIn(const std::string& folder, std::string_view relativePath, std::string_view data) {
  const std::string file = UserPath(folder, relativePath);
  MakeFolder(fs::path(file).parent_path().string());
  if (UserFiles::Write(file, data)) return true;
  Log::Warning("couldn't save data to: ", folder, "/", relativePath);
  return false;
}

// The result points into the kept list, or is null if no folder has the file.
const std::string* FolderWith(std::string_view relativePath) {
  for (const std::string& folder : PersistentHelper::persistentDataPaths()) {
    if (PersistentHelper::FileExists(folder, relativePath)) return &folder;
  }
  return nullptr;
}

}  // namespace

namespace PersistentHelper {

// An empty list is filled again at the next call. While it is being filled, IsDirectoryWritable
// must not ask for it, or the calls would never end.
const std::vector<std::string>& persistentDataPaths() {
  if (!_persistentDataPaths->empty()) return *_persistentDataPaths;
  if (!System::IsDevelopmentBuild()) {
    AddFirstUsable(kInternalFolders);
    AddFirstUsable(kExternalFolders);
  }
  if (!DataFolder().empty()) _persistentDataPaths->push_back(DataFolder());
  return *_persistentDataPaths;
}

std::optional<std::string> persistentDataPath() {
  return persistentDataPaths().empty() ? std::nullopt : std::optional(persistentDataPaths().front());
}

std::optional<std::string> GetPersistentFile(std::string_view relativePath) {
  const std::string* const folder = FolderWith(relativePath);
  return folder ? std::optional(Concat(*folder, "/", relativePath)) : std::nullopt;
}

bool FileExists(const std::string& path, std::string_view relativePath) {
  const std::string file = UserPath(path, relativePath);
  // An empty relative path would name the folder itself.
  return !relativePath.empty() && UserFiles::Exists(file) && !UserFiles::IsFolder(file);
}

// Tests the folder by writing an empty file and deleting it again. It counts as writable only if
// both work.
bool IsDirectoryWritable(const std::string& path) {
  const std::string probe = UserPath(path, ".write-probe");
  std::error_code error;
  return fs::is_directory(path, error) && UserFiles::Write(probe, "") && UserFiles::Delete(probe);
}

bool SaveData(std::string_view relativePath, std::string_view data) {
  const std::string* const folder = FolderWith(relativePath);
  if (folder && SaveIn(*folder, relativePath, data)) return true;
  if (!SaveData(relativePath, data, 0)) return false;
  // The new data is in another folder now. Delete the old file, or it would be found first.
  if (folder && UserFiles::Read(UserPath(*folder, relativePath)) != data) {
    // The second overload tries the old folder again too. If that worked, the file there equals
    // `data` and must stay.
    UserFiles::Delete(UserPath(*folder, relativePath));
  }
  return true;
}

bool SaveData(std::string_view relativePath, std::string_view data, int pathIndex) {
  const std::vector<std::string>& folders = persistentDataPaths();
  // With three folders, index 1 tries the second and the third. A negative index counts as 0, and
  // one past the end saves nothing.
  for (size_t i = std::max(pathIndex, 0); i < folders.size(); ++i) {
    if (SaveIn(folders[i], relativePath, data)) return true;
  }
  Log::Warning("couldn't save data to any persistent data path");
  return false;
}

}  // namespace PersistentHelper
