/*
 * Binds the keys of a level's limits to fields, with one list for pieces and one for obstacles.
 */
#include "game/board/core/data/Match3BoardItemsLimitData.h"

#include "engine/objects/Description.h"
#include "game/board/core/kinds/ObstacleItemType.h"

void DropCandyItemLimitData::Describe(Description<DropCandyItemLimitData>& type) {
  type.Field("dropType", &DropCandyItemLimitData::dropType)
      .Field("boardLimit", &DropCandyItemLimitData::boardLimit)
      .Field("levelLimit", &DropCandyItemLimitData::levelLimit)
      .Field("immediateProbability", &DropCandyItemLimitData::immediateProbability);
}

void BoardCandyObstacleItemLimitData::Describe(Description<BoardCandyObstacleItemLimitData>& type) {
  // These keys differ from those for pieces: it is boardMaxLimit here but boardLimit there, so
  // entries can't simply be moved from one list to the other.
  type.Field("obstacleItemType", &BoardCandyObstacleItemLimitData::obstacleItemType)
      .Field("boardMaxLimit", &BoardCandyObstacleItemLimitData::boardMaxLimit)
      .Field("levelMaxLimit", &BoardCandyObstacleItemLimitData::levelMaxLimit)
      .Field("immediateProbabilityItem", &BoardCandyObstacleItemLimitData::immediateProbabilityItem);
}

void Match3BoardItemsLimitData::Describe(Description<Match3BoardItemsLimitData>& type) {
  // LevelCheck tests the kinds in both lists, but not the numbers.
  type.Field("dropItemLimitsData", &Match3BoardItemsLimitData::dropItemLimitsData)
      .Field("obstacleItemLimitsData", &Match3BoardItemsLimitData::obstacleItemLimitsData);
}
