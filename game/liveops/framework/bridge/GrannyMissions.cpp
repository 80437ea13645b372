#include "game/liveops/framework/bridge/GrannyMissions.h"

#include "game/core/store/MyDB.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

bool GrannyMissions::IsEventActive() {
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::GrannyMissionEvent);
}

void GrannyMissions::IncreaseScore(DropItemType dropType) {
  if (dropType != DropItemType::None && dropType == currentDropType && IsEventActive()) ++CurrentScore;
}

void GrannyMissions::CollectIncreasedScore() {
  const int added = CurrentScore - std::exchange(storedScore, CurrentScore);
  MyDB::SETDATA(DBKeys::GranyMissionCurrentProgress, MyDB::GetIntData(DBKeys::GranyMissionCurrentProgress) + added);
}

bool GrannyMissions::CanCollectReward() {
  return currentTargetAmount > 0 && MyDB::GetIntData(DBKeys::GranyMissionCurrentProgress) >= currentTargetAmount;
}

bool GrannyMissions::CouldCollectBefore() {
  const int before = MyDB::GetIntData(DBKeys::GranyMissionCurrentProgress) - storedScore;
  return currentTargetAmount > 0 && before >= currentTargetAmount;
}
