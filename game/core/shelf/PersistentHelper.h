#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Finds folders where files stay when the game ends. All folders are full paths on the disk. The game writes only into
// its data folder. So it looks for the phone's storage folders there too, below "device/".
namespace PersistentHelper {

// Returns the phone's internal and external folder, as far as they exist, and then the data folder.
const std::vector<std::string>& persistentDataPaths();
std::optional<std::string> persistentDataPath();
// Returns the path of this file in the first folder that contains it.
std::optional<std::string> GetPersistentFile(std::string_view relativePath);

bool FileExists(const std::string& path, std::string_view relativePath);
bool IsDirectoryWritable(const std::string& path);

// Writes the file where it is already. If it is nowhere yet, or can't be written there, takes the first folder that
// works. The second overload only does the latter, and begins with folder number `pathIndex`.
bool SaveData(std::string_view relativePath, std::string_view data);
bool SaveData(std::string_view relativePath, std::string_view data, int pathIndex);

}  // namespace PersistentHelper
