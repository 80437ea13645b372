#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "game/ports/Port.h"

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
  // The level is won: it counts now, with all that it has brought, and the stars that it is to pay. What its ending
  // clears follows as it falls.
  virtual void CountWonLevel(int /*stars*/) {}
  // The level is paid, after its show, or should the game end first, at the next start.
  virtual void GameWonCallback(bool /*withBooster*/) {}
  // The success popup shows: whatever else the level has brought counts too.
  virtual void EventCollectCalled() {}
  virtual void IncreaseSuperstarProgress(int /*stars*/) {}
  virtual void GameLossCallback() {}
  virtual void ReportStuckPlayer() {}

  // Those that levels earn something for, in the order in which they show it.
  virtual std::vector<AllEvents> CountingEvents() const { return {}; }
  // What the running level has earned for an event; 0 while the event does not run.
  virtual int PendingProgress(AllEvents /*event*/) const { return 0; }
  // A lost level takes nothing of it: it has been counted already, or its goal takes no more.
  virtual bool OutlastsALoss(AllEvents /*event*/) const { return false; }
  virtual std::optional<DropItemType> CountedPiece(AllEvents /*event*/) const { return std::nullopt; }
  virtual std::shared_ptr<const Sprite> ProgressIcon(AllEvents /*event*/) const { return nullptr; }
};
