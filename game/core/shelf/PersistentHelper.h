#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Finds folders that outlast the game and can be written to. Folders and answers are paths on the disk. The game
// writes nowhere but in its data folder, so the phone's storage folders are looked for below "device/" there.
namespace PersistentHelper {

// The internal and the external folder where they are found, then the data folder.
const std::vector<std::string>& persistentDataPaths();
std::optional<std::string> persistentDataPath();
// In the first folder that holds it.
std::optional<std::string> GetPersistentFile(std::string_view relativePath);

bool FileExists(const std::string& path, std::string_view relativePath);
bool IsDirectoryWritable(const std::string& path);

// Where the file is already, else in the first folder that takes it.
bool SaveData(std::string_view relativePath, std::string_view data);
bool SaveData(std::string_view relativePath, std::string_view data, int pathIndex);

}  // namespace PersistentHelper
