#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/Port.h"

enum class DropItemType;
enum class Match3BoosterType;
enum class SwapType;

NAMED_ENUM(GameStuckReasons, None, Shuffle, UserInterationStuck, EmptyPosForSwipe, BoardSwapPosLocks, MultiShuffle);

// What the live events hear of the board.
class BoardEventsPort : public Port<BoardEventsPort> {
 public:
  virtual void DropDestroyedCallbacks(DropItemType /*dropType*/) {}
  virtual void BoosterUsedCallbacks(Match3BoosterType /*booster*/) {}

  // Power-ups have been fired: what the move brought together, each kind, and how many pieces a booster struck.
  virtual void SwapCallback(SwapType /*swap*/) {}
  virtual void SingleBoosterUseCall(DropItemType /*type*/) {}
  virtual void MultipleBoosterUseCall(DropItemType /*primary*/, DropItemType /*secondary*/) {}
  virtual void MultiColorBoosterUsed(DropItemType /*selectedType*/, int /*count*/) {}

  // For the report of a player who seems stuck.
  virtual void IncreaseWrongSwipeCount(GameStuckReasons /*reason*/) {}
  virtual void ResetWrongSwipeCount() {}
};
