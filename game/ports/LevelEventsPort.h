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

// Tells the live events what happens in a level, and returns what the level has earned for them.
class LevelEventsPort : public Port<LevelEventsPort> {
 public:
  virtual void ResetLevelWinDependentEventProgress() {}
  virtual void IncreaseDailyHuntMovesAddOn(int /*movesLeft*/) {}
  // Call this as soon as the level is won. Stores what the level has earned for the events. `stars` are the stars that
  // the level will pay. Pieces that are destroyed later, while the level ends, count without another call.
  virtual void CountWonLevel(int /*stars*/) {}
  // Counts the win for the win streak and the passes. This happens when the level's reward is paid: in the success
  // popup, or at the next start if the game ends before.
  virtual void GameWonCallback(bool /*withBooster*/) {}
  // Stores what the level's ending has earned for the events. Call this when the success popup opens.
  virtual void EventCollectCalled() {}
  virtual void IncreaseSuperstarProgress(int /*stars*/) {}
  virtual void GameLossCallback() {}
  virtual void ReportStuckPlayer() {}

  // Returns the events for which a level can earn something, in the order in which popups list them.
  virtual std::vector<AllEvents> CountingEvents() const { return {}; }
  // Returns what the running level has earned for the event. 0 if the event is not running.
  virtual int PendingProgress(AllEvents /*event*/) const { return 0; }
  // True if the player keeps this progress even if the level is lost. Some events always keep it, others only once
  // their goal is reached.
  virtual bool OutlastsALoss(AllEvents /*event*/) const { return false; }
  virtual std::optional<DropItemType> CountedPiece(AllEvents /*event*/) const { return std::nullopt; }
  virtual std::shared_ptr<const Sprite> ProgressIcon(AllEvents /*event*/) const { return nullptr; }
};
