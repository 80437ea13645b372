#pragma once

#include <memory>
#include <optional>

#include "game/ports/Port.h"

struct ShowTally;
struct Sprite;
enum class AllEvents;
enum class DropItemType;

struct CollectedEventItem {
  std::shared_ptr<const Sprite> eventIcon;
  int amount = 0;
};

// What the live events hear of a level's course, and what they have earned in it.
class LevelEventsPort : public Port<LevelEventsPort> {
 public:
  virtual void ResetLevelWinDependentEventProgress() {}
  virtual void IncreaseDailyHuntMovesAddOn(int /*movesLeft*/) {}
  // A win is committed. GameWonCallback follows after its ending, or else, should the game end first, at the next
  // start.
  virtual void OweWin() {}
  // The player has moved on by that level, in the same step.
  virtual void CountWonLevel() {}
  // What its ending would still bring; they strike off what it does bring.
  virtual void OweShow(const ShowTally& /*rest*/) {}
  virtual void GameWonCallback() {}
  // The success popup shows: the events take what the level has collected for them.
  virtual void EventCollectCalled() {}
  virtual void IncreaseSuperstarProgress(int /*stars*/) {}
  virtual void GameLossCallback() {}
  virtual void ReportStuckPlayer() {}

  // What the running level has earned for an event; 0 while the event does not run.
  virtual int PendingProgress(AllEvents /*event*/) const { return 0; }
  // A lost level takes nothing of it: it has been counted already, or its goal takes no more.
  virtual bool OutlastsALoss(AllEvents /*event*/) const { return false; }
  virtual std::optional<DropItemType> CountedPiece(AllEvents /*event*/) const { return std::nullopt; }
  virtual std::shared_ptr<const Sprite> ProgressIcon(AllEvents /*event*/) const { return nullptr; }
};
