#pragma once

#include <memory>
#include <string>

struct CandyLevelData;
struct CandyLevelsAllInfo;

// The levels that are built into the game, in folders of a thousand.
namespace LoadLevelFromScriptable {

inline constexpr char BasicPath[] = "_sources/collections/ScriptableLevels/";
inline constexpr char Streem[] = "Master_";
inline constexpr char GroupName[] = "_WXYZ";
inline constexpr char LevelInfoFileName[] = "LevelInfoCollection";

// Level 1234 is BasicPath + "1000-1999/Master_1234_WXYZ".
std::string PathOf(int level);
// The downloaded file of that level if it is held, else the built-in level, else none. Asking starts the download.
std::shared_ptr<CandyLevelData> GetLevel(int level);
// None when the catalogue is missing.
std::shared_ptr<CandyLevelsAllInfo> GetLevelInfoCollection();

}  // namespace LoadLevelFromScriptable
