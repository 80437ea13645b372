#pragma once

#include <memory>
#include <string>

#include "engine/objects/Component.h"

struct Sprite;

enum class EventsNames {
  RocketFireMonday = 0,
  StreakTuesday = 1,
  BlastingBombWednesday = 2,
  MovesThursday = 3,
  MultiColorBoosterFriday = 4,
  SuperStarSaturday = 5,
  ExtraComboSunday = 6,
  boosterHarvest = 10,
  santaMission = 11,
  santaFortune = 13,
  CarRaceEvent = 16,
  LikeFeverEvent = 17,
  SpringSeasonEvent = 18,
  santaHatRush = 20,
  TeamQuestEvent = 26,
  FrozenQuestEvent = 27,
};

struct EventStateData {
  int TotalProgess() const { return currentProgress + addedProgress; }
  bool CanCollectReward() const { return TotalProgess() >= target; }

  std::string eventRewardDisplayName;
  int currentProgress = 0;
  // What the player has gained in the running level, and is not stored yet.
  int addedProgress = 0;
  int target = 0;
  std::shared_ptr<const Sprite> targetDisplayImage;
};

// The base of events whose rules exist as long as the process, such as the lava quest and the team quest.
// EventsStarterController has a list of them.
class IBasicEvent : public Component {
 public:
  // Updates the event's state from the local store and the clock.
  virtual void InitializeBasicEvent() = 0;
  virtual EventsNames GetMyName() const = 0;
  virtual void CollectEventRewards() = 0;
  virtual bool IsEventRunning() const = 0;
  virtual bool CanCollectProgress() const = 0;
  virtual EventStateData GetEventStateData(int addedProgress) const = 0;
};

class IAPIHandlerPlayerDataDependentEvent {
 public:
  virtual ~IAPIHandlerPlayerDataDependentEvent() = default;
  // Called when the player's public record has been loaded.
  virtual void OnPlayerDataParseComplete() = 0;
};
