#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class PillerBalloonController;
class ShrinkingBlockController;

// The squares of a long block. They form a straight line that begins at the base.
struct BlockLine {
  static constexpr int kShortest = 2;
  static constexpr int kLongest = 15;

  BlockLine() = default;
  // If `length` is not between `kShortest` and `kLongest`, or the direction is unknown, the line has no squares.
  BlockLine(SquarePos base, BlockDirection direction, int length);
  // Returns for example "Right [2,4]".
  std::string ToString() const;

  SquarePos basePosition;
  BlockDirection Direction{};
  int CutterLength = 0;
  // The squares that the block still covers, from the base to the far end.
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
