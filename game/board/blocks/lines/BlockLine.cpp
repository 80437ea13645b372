/*
 * Works out the squares of a straight line from its base, direction and length, and tests whether
 * a square can hold part of such a line.
 */
#include "game/board/blocks/lines/BlockLine.h"

#include "engine/objects/Strings.h"
#include "game/board/blocks/SquareGroupBlockModelFactory.h"
#include "game/board/core/squares/MyBoardManager.h"

BlockLine::BlockLine(SquarePos base, BlockDirection direction, int length)
    : basePosition(base), Direction(direction), CutterLength(length) {
  // A length or direction out of range leaves templatePositions empty, though the other fields are
  // set.
  if (length < kShortest || length > kLongest) return;
  if (direction < BlockDirection::Up || direction > BlockDirection::Right) return;
  const SquarePos step = SquareGroupBlockModelFactory::StepOf(direction);
  // Length 3 gives the base, base + step and base + step * 2.
  for (int i = 0; i < length; ++i) templatePositions.push_back(base + step * i);
}

std::string BlockLine::ToString() const { return Concat(EnumName(Direction), " ", basePosition); }

template <class Line>
bool BlockLineFactory<Line>::IsValidPosition(SquarePos square) {
  const MyBoardItemSquareModel* const model = square.squareItemModel();
  return model && model->IsPlayable() && MyBoardManager::Instance->ValidatePosition(square);
}

// The template's body is in this .cpp, so each line type needs its instantiation here, or its
// users will not link.
template struct BlockLineFactory<ShrinkingLine>;
template struct BlockLineFactory<PillerBalloonItem>;
