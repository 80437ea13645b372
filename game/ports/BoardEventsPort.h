#pragma once

#include "engine/objects/Enum.h"
#include "game/ports/Port.h"

enum class DropItemType;
enum class Match3BoosterType;
enum class SwapType;

NAMED_ENUM(GameStuckReasons, None, Shuffle, UserInterationStuck, EmptyPosForSwipe, BoardSwapPosLocks, MultiShuffle);

// Tells the live events what happens on the board.
class BoardEventsPort : public Port<BoardEventsPort> {
 public:
  virtual void DropDestroyedCallbacks(DropItemType /*dropType*/) {}
  virtual void BoosterUsedCallbacks(Match3BoosterType /*booster*/) {}

  // Call this when power-ups go off. `swap` says what was combined: two power-ups, or one and a candy.
  virtual void SwapCallback(SwapType /*swap*/) {}
  // Call this when a power-up goes off alone.
  virtual void SingleBoosterUseCall(DropItemType /*type*/) {}
  // Call this when two power-ups are combined.
  virtual void MultipleBoosterUseCall(DropItemType /*primary*/, DropItemType /*secondary*/) {}
  // Call this when a multi-colour power-up hits `count` pieces of this type.
  virtual void MultiColorBoosterUsed(DropItemType /*selectedType*/, int /*count*/) {}

  // These two count the refused swipes in a row. After several, the player is reported as stuck.
  virtual void IncreaseWrongSwipeCount(GameStuckReasons /*reason*/) {}
  virtual void ResetWrongSwipeCount() {}
};
