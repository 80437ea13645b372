/*
 * Binds the keys of blocks that take up several squares, and those of lollies and super rockets,
 * to fields, and writes some of the blocks as text. LevelCheck uses the positions of the blocks to
 * find those that overlap or leave the board. What a position means depends on the block: a corner
 * for rectangles, the first square for lines.
 */
#include "game/board/core/data/SquareGroupBlockData.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

namespace {

// Shared by the three kinds of block that form a line. Length 3 upwards from 4,1 gives "[4,1] Up
// -- 3".
std::string TextOfLine(int x, int y, BlockDirection direction, int length) {
  return Concat("[", x, ",", y, "] ", EnumName(direction), " -- ", length);
}

}  // namespace

void SquareGroupBlockData::Describe(Description<SquareGroupBlockData>& type) {
  // LevelCheck takes x,y as the top left square and gets the size from the type. For bottles and
  // flowers, it adds secondaryItemsAmount to itemAmount and empties the list.
  type.Field("x", &SquareGroupBlockData::x)
      .Field("y", &SquareGroupBlockData::y)
      .Field("SquareGroupBlockType", &SquareGroupBlockData::SquareGroupBlockType)
      .Field("itemAmount", &SquareGroupBlockData::itemAmount)
      .Field("secondaryItemsAmount", &SquareGroupBlockData::secondaryItemsAmount)
      .Field("dropTypes", &SquareGroupBlockData::dropTypes)
      .Field("spawnPatternData", &SquareGroupBlockData::spawnPatternData);
}

void CandyCollectorBlockData::Describe(Description<CandyCollectorBlockData>& type) {
  // No size is stored. It follows from the two corners, which both belong to the block.
  type.Field("primaryX", &CandyCollectorBlockData::primaryX)
      .Field("primaryY", &CandyCollectorBlockData::primaryY)
      .Field("secondaryX", &CandyCollectorBlockData::secondaryX)
      .Field("secondaryY", &CandyCollectorBlockData::secondaryY)
      .Field("targetType", &CandyCollectorBlockData::targetType)
      .Field("amount", &CandyCollectorBlockData::amount);
}

void IceFreezerBlockData::Describe(Description<IceFreezerBlockData>& type) {
  // LevelCheck counts 2 x 2 squares from x,y to the right and down.
  type.Field("x", &IceFreezerBlockData::x)
      .Field("y", &IceFreezerBlockData::y)
      .Field("itemAmount", &IceFreezerBlockData::itemAmount);
}

void WoodCutterBlockData::Describe(Description<WoodCutterBlockData>& type) {
  // CutterLength includes the square at x,y, so length 1 covers just that square in every
  // direction.
  type.Field("x", &WoodCutterBlockData::x)
      .Field("y", &WoodCutterBlockData::y)
      .Field("CutterLength", &WoodCutterBlockData::CutterLength)
      .Field("Direction", &WoodCutterBlockData::Direction);
}

void BlueCartoonBlockData::Describe(Description<BlueCartoonBlockData>& type) {
  type.Field("x", &BlueCartoonBlockData::x)
      .Field("y", &BlueCartoonBlockData::y)
      .Field("BlueCartoonLength", &BlueCartoonBlockData::BlueCartoonLength)
      .Field("Direction", &BlueCartoonBlockData::Direction);
}

void PillerBalloonBlockData::Describe(Description<PillerBalloonBlockData>& type) {
  type.Field("x", &PillerBalloonBlockData::x)
      .Field("y", &PillerBalloonBlockData::y)
      .Field("PillerLength", &PillerBalloonBlockData::PillerLength)
      .Field("Direction", &PillerBalloonBlockData::Direction);
}

void ChocolateBlockItemData::Describe(Description<ChocolateBlockItemData>& type) {
  // The position is the top left square, and cakeType decides the shape: one wide and two high for
  // Vertical, otherwise two wide and one high.
  type.Field("positionX", &ChocolateBlockItemData::positionX)
      .Field("positionY", &ChocolateBlockItemData::positionY)
      .Field("cakeType", &ChocolateBlockItemData::cakeType)
      .Field("itemAmount", &ChocolateBlockItemData::itemAmount);
}

void ChocoKulfiBucketData::Describe(Description<ChocoKulfiBucketData>& type) {
  type.Field("positionX", &ChocoKulfiBucketData::positionX)
      .Field("positionY", &ChocoKulfiBucketData::positionY)
      .Field("itemAmount", &ChocoKulfiBucketData::itemAmount)
      .Field("durability", &ChocoKulfiBucketData::durability);
}

void ChocoKulfiItemData::Describe(Description<ChocoKulfiItemData>& type) {
  // LevelCheck gets the squares of a lolly from its position and type, through
  // ChocoKulfiItemFactory.
  type.Field("x", &ChocoKulfiItemData::x)
      .Field("y", &ChocoKulfiItemData::y)
      .Field("ChocoKulfiType", &ChocoKulfiItemData::ChocoKulfiType);
}

void SuperRocketData::Describe(Description<SuperRocketData>& type) {
  type.Field("mainX", &SuperRocketData::mainX)
      .Field("mainY", &SuperRocketData::mainY)
      .Field("targetItemType", &SuperRocketData::targetItemType)
      .Field("value", &SuperRocketData::value)
      .Field("index", &SuperRocketData::index)
      .Field("superRocketType", &SuperRocketData::superRocketType);
}

std::string SquareGroupBlockData::ToString() const {
  // Inside the struct, the name SquareGroupBlockType means the field and not the enum, so this
  // prints the block's kind.
  return Concat("[", x, ",", y, "] ", EnumName(SquareGroupBlockType));
}

std::string WoodCutterBlockData::ToString() const { return TextOfLine(x, y, Direction, CutterLength); }

std::string BlueCartoonBlockData::ToString() const { return TextOfLine(x, y, Direction, BlueCartoonLength); }

std::string PillerBalloonBlockData::ToString() const { return TextOfLine(x, y, Direction, PillerLength); }

// Sets the top left corner. It isn't compared with the other corner here; LevelCheck refuses a
// pair in the wrong order.
void CandyCollectorBlockData::SetPrimaryPosition(int x, int y) {
  primaryX = x;
  primaryY = y;
}

// Sets the bottom right corner. For a valid block, x is at least primaryX and y at most primaryY.
void CandyCollectorBlockData::SetSecondaryPosition(int x, int y) {
  secondaryX = x;
  secondaryY = y;
}
