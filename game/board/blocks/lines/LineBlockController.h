#pragma once

#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/lines/BlockLine.h"

// What the long blocks share: they free their squares themselves, and leave with the last one.
class LineBlockController : public SquareGroupBlockController {
 public:
  // The line as it was at the start.
  BlockLine TempItem;

 protected:
  void FreeFarEnd(BlockLine& line);
  void FreeBase(BlockLine& line);
  // For when the manager's count has removed the whole block: it locks the squares and waits for the kind.
  void UnlockStartingSquares() const;
  // The object is about to go back to the pool.
  virtual void ShowLeaving() {}

 private:
  void Free(BlockLine& line, size_t index);
};
