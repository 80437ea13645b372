/*
 * Turns a level's result into its stored form and back, and into text. The kind of result travels
 * as its plain number in both directions, so renumbering LevelResultType would change the meaning
 * of results already stored.
 */
#include "game/level/progress/LevelResults.h"

#include "engine/json/Format.h"
#include "game/core/records/KovrinMatch3ResultsData.h"

match3LevelResultData match3LevelResultData::From(const KovrinMatch3ResultData& saved) {
  return {LevelResultType(saved.isWin), saved.remaningMoves, saved.totalMoves, saved.resultLevel};
}

KovrinMatch3ResultData match3LevelResultData::toFluxData() const {
  return {int(LevelResult), resultLevel, MovesRemaining, "", 0, TotalLevelMoves};
}

std::string match3LevelResultData::ToString() const {
  return Format("LevelResult : {0}, MovesRemaining : {1}, TotalLevelMoves : {2}, resultLevel :{3}", LevelResult,
                MovesRemaining, TotalLevelMoves, resultLevel);
}
