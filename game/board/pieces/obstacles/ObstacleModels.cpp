/*
 * Decides which hits an obstacle takes where the source alone does not settle it, because the
 * model's current type, a flag or its square also counts.
 */
#include "game/board/pieces/obstacles/ObstacleModels.h"

#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"

bool HoneyBeeObstacleModel::CheckTriggerSource(TriggeredSourceType source) const {
  // A hive of this type drops the Neighbor source that the base class would accept. The other
  // types keep the full list.
  if (type == ObstacleItemType::HoneyBee2) return source == TriggeredSourceType::PowerBoost;
  return BrittleObstacleModel::CheckTriggerSource(source);
}

bool JellyObstacleModel::CheckTriggerSource(TriggeredSourceType source) const {
  if (source == TriggeredSourceType::DropDestroy) return !MyBoardManager::Instance->IsLocked(position);
  return source == TriggeredSourceType::PowerBoost;
}

bool BalanceChestObstacleModel::CheckTriggerSource(TriggeredSourceType source) const {
  return canChangeState && type == ObstacleItemType::ChestObstacle1 && BrittleObstacleModel::CheckTriggerSource(source);
}

bool LetterBoxObstacleModel::CheckTriggerSource(TriggeredSourceType source) const {
  return type != ObstacleItemType::LetterBoxCandy3 && ShakenObstacleModel::CheckTriggerSource(source);
}

ClockDirection ClockObstacleModel::Direction() const {
  // The values 0 to 3 become 1 to 4, and -1 counts like 0, so both give UpRight. A value of 4
  // becomes 5, fails the range check below and gives 0.
  const auto direction = ClockDirection(rotationValue == -1 ? 1 : rotationValue + 1);
  return direction >= ClockDirection::UpRight && direction <= ClockDirection::LeftUp ? direction : ClockDirection();
}
