#pragma once

#include <memory>
#include <string>

struct CandyLevelData;
struct CandyLevelsAllInfo;

// Finds the file of a level: the downloaded one, or the one that is built into the game. The built-in levels lie in
// folders of a thousand.
namespace LoadLevelFromScriptable {

inline constexpr char BasicPath[] = "_sources/collections/ScriptableLevels/";
inline constexpr char Streem[] = "Master_";
inline constexpr char GroupName[] = "_WXYZ";
inline constexpr char LevelInfoFileName[] = "LevelInfoCollection";

// The path of level 1234 is BasicPath + "1000-1999/Master_1234_WXYZ".
std::string PathOf(int level);
// Returns the downloaded level if it is in memory, otherwise the built-in one, or null if there is neither. Also starts
// the download for later calls.
std::shared_ptr<CandyLevelData> GetLevel(int level);
// Returns null if the catalogue is missing.
std::shared_ptr<CandyLevelsAllInfo> GetLevelInfoCollection();

}  // namespace LoadLevelFromScriptable
