#include "game/level/progress/LevelResults.h"

#include "engine/json/Format.h"

std::string match3LevelResultData::ToString() const {
  return Format("LevelResult : {0}, MovesRemaining : {1}, TotalLevelMoves : {2}, resultLevel :{3}", LevelResult,
                MovesRemaining, TotalLevelMoves, resultLevel);
}
