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
  // Gained in this level, and not stored yet.
  int addedProgress = 0;
  int target = 0;
  std::shared_ptr<const Sprite> targetDisplayImage;
};

// An event that lives on between levels and follows the player's wins. The EventsStarterController lists them.
class IBasicEvent : public Component {
 public:
  // Refreshes its state from the store and the clock.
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
  // The player's cloud record has been read.
  virtual void OnPlayerDataParseComplete() = 0;
};
