#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class PillerBalloonController;
class ShrinkingBlockController;

// The squares of a long block, which runs straight from its base.
struct BlockLine {
  static constexpr int kShortest = 2;
  static constexpr int kLongest = 15;

  BlockLine() = default;
  // Of any other length, or in an unknown direction, it has no squares.
  BlockLine(SquarePos base, BlockDirection direction, int length);
  // "Right [2,4]"
  std::string ToString() const;

  SquarePos basePosition;
  BlockDirection Direction{};
  int CutterLength = 0;
  // The squares that the line still covers: the base first, the far end last.
  std::vector<SquarePos> templatePositions;
};

struct ShrinkingLine : BlockLine {
  using BlockLine::BlockLine;

  Lease<ShrinkingBlockController> _WoodCutterController;
};
using WoodCuttertem = ShrinkingLine;
using BlueCartoontem = ShrinkingLine;

struct PillerBalloonItem : BlockLine {
  using BlockLine::BlockLine;
  int PillerLength() const { return CutterLength; }

  Lease<PillerBalloonController> _PillerBalloonController;
};

template <class Line>
struct BlockLineFactory {
  static Line Create(SquarePos position, BlockDirection direction, int length) { return {position, direction, length}; }
  static bool IsValidPosition(SquarePos square);
};
using WoodCutterItemFactory = BlockLineFactory<WoodCuttertem>;
using BlueCartoonItemFactory = BlockLineFactory<BlueCartoontem>;
using PillerBalloonItemFactory = BlockLineFactory<PillerBalloonItem>;
