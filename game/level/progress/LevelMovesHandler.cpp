/*
 * Turns the remote text into a map from level to moves, which GetLevelMoveData then searches.
 * Until a text has been read, no level is found.
 */
#include "game/level/progress/LevelMovesHandler.h"

#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"

REGISTER(LevelMovesHandler);

void MoveData::Describe(Description<MoveData>& type) {
  type.Field("level", &MoveData::level).Field("moves", &MoveData::moves);
}

void LevelMoveData::Describe(Description<LevelMoveData>& type) { type.Field("data", &LevelMoveData::data); }

void LevelMovesHandler::Describe(Description<LevelMovesHandler>& type) {
  type.Field("useServerMove", &LevelMovesHandler::useServerMove);
}

void LevelMovesHandler::OnCreated() {
  // A second handler removes itself, so that the first one keeps its table.
  if (instance) return Object().Destroy();
  instance = this;
}

void LevelMovesHandler::ReadDataFromString(std::string_view remoteValue, const Callback<>& onReadCompleteAction) {
  const auto log = [](const auto&... parts) { DebugClass::DebugNormalMessage("LevelMovesHandler ", parts...); };
  if (!useServerMove) return log("ReadDataFromString Turned off");
  if (remoteValue.empty()) return log("ReadDataFromString failed value is empty");
  log("ReadDataFromString started");
  const auto table = Json::Read<LevelMoveData>(remoteValue);
  if (!table) return log("ReadDataFromString failed: ", Json::Error());

  // Clear only after parsing has succeeded. A broken text thus leaves the earlier table in use.
  allLevelMoveDict.clear();
  for (const MoveData& entry : table->data) {
    if (entry.moves >= 1) allLevelMoveDict[entry.level] = entry.moves;
  }
  // Set this before the callback, so that code called from there already sees the table as loaded.
  // After a failed read the callback doesn't run.
  isMoveDataLoaded = true;
  log("read complete! Found ", allLevelMoveDict.size(), " data!");
  onReadCompleteAction();
  log("ReadDataFromString returned");
}

std::pair<bool, int> LevelMovesHandler::GetLevelMoveData(int level) const {
  const auto found = allLevelMoveDict.find(level);
  if (found == allLevelMoveDict.end()) return {false, 0};
  return {true, found->second};
}
