/*
 * Binds the keys of a square, and of the piece, obstacles and spawn pattern nested in it, to
 * fields, and gives a short text for a square.
 */
#include "game/board/core/data/MyBoardItemSquareData.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/board/core/kinds/ObstacleItemType.h"

void DropCandyItemData::Describe(Description<DropCandyItemData>& type) {
  type.Field("dropType", &DropCandyItemData::dropType);
}

void BoardCandyObstacleItemData::Describe(Description<BoardCandyObstacleItemData>& type) {
  type.Field("obstacleType", &BoardCandyObstacleItemData::obstacleType);
}

void CandySpawnPatternItem::Describe(Description<CandySpawnPatternItem>& type) {
  // Before anything is read, the piece is RandomDropColor and the obstacle has the enum's zero
  // value.
  type.Field("dropItemType", &CandySpawnPatternItem::dropItemType)
      .Field("obstacleItemType", &CandySpawnPatternItem::obstacleItemType);
}

void CandySpawnPatternTypeData::Describe(Description<CandySpawnPatternTypeData>& type) {
  // LevelCheck looks up the pattern's type and both kinds of each item, for squares and for group
  // blocks alike.
  type.Field("CandyPatterntype", &CandySpawnPatternTypeData::CandyPatterntype)
      .Field("patternItems", &CandySpawnPatternTypeData::patternItems)
      .Field("isImmediateSpawnAvailable", &CandySpawnPatternTypeData::isImmediateSpawnAvailable)
      .Field("isGenerator", &CandySpawnPatternTypeData::isGenerator);
}

void MyBoardItemSquareData::Describe(Description<MyBoardItemSquareData>& type) {
  // A square brings its own coordinates, and LevelCheck uses these to find duplicates and gaps.
  // dropItemData and spawnPattern are optional, so code must test for a value before it uses them,
  // as ToString does with the piece.
  type.Field("x", &MyBoardItemSquareData::x)
      .Field("y", &MyBoardItemSquareData::y)
      .Field("squareType", &MyBoardItemSquareData::squareType)
      .Field("dropItemData", &MyBoardItemSquareData::dropItemData)
      .Field("obstaclesItemData", &MyBoardItemSquareData::obstaclesItemData)
      .Field("spawn", &MyBoardItemSquareData::spawn)
      .Field("exitPoint", &MyBoardItemSquareData::exitPoint)
      .Field("disableShuffle", &MyBoardItemSquareData::disableShuffle)
      .Field("disableYellowJellySpread", &MyBoardItemSquareData::disableYellowJellySpread)
      .Field("disableCreamMachine", &MyBoardItemSquareData::disableCreamMachine)
      .Field("disableCake", &MyBoardItemSquareData::disableCake)
      .Field("disableLadybug", &MyBoardItemSquareData::disableLadybug)
      .Field("balloonSpawnPoint", &MyBoardItemSquareData::balloonSpawnPoint)
      .Field("highMissilePriority", &MyBoardItemSquareData::highMissilePriority)
      .Field("rotationValue", &MyBoardItemSquareData::rotationValue)
      .Field("spawnPattern", &MyBoardItemSquareData::spawnPattern);
}

std::string MyBoardItemSquareData::ToString() const {
  // A square without a piece is written with None: a Base square at 0,3 gives "[0,3] Base None".
  return Concat("[", x, ",", y, "] ", EnumName(squareType), " ",
                EnumName(dropItemData ? dropItemData->dropType : DropItemType::None));
}
