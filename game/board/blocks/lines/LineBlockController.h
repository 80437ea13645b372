#pragma once

#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/lines/BlockLine.h"

// The base class for the controllers of long blocks. They free their squares one after another, and remove the block
// with the last one.
class LineBlockController : public SquareGroupBlockController {
 public:
  // A copy of the line with all squares that it had at the start.
  BlockLine TempItem;

 protected:
  void FreeFarEnd(BlockLine& line);
  void FreeBase(BlockLine& line);
  // Unlocks all squares that the block had at the start. SquareGroupBlockManager locks them if it removes the whole
  // block, and leaves it to the controller to unlock them.
  void UnlockStartingSquares() const;
  // Called when the last square is free. Derived classes show here how the block disappears.
  virtual void ShowLeaving() {}

 private:
  void Free(BlockLine& line, size_t index);
};
