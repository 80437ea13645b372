#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/level/events/LossableEventData.h"

// Gathers what the running level has earned for the live events: won with it, or lost by leaving it.
class EventProgressFetcher final : public Component {
 public:
  static inline Ref<EventProgressFetcher> instance;

  static void Describe(Description<EventProgressFetcher>& type);

  static std::vector<LossableEventData> GetEventProgressData(bool getUniqueData);
  // What is gone if the level is lost, one entry for a piece.
  static std::vector<LossableEventData> GetDataAtStake();
  // Of entries that count one piece the first stays, with the amount of the last.
  static std::vector<LossableEventData> GetUniqueLossableData(const std::vector<LossableEventData>& data);
  void _CheatAddStreak();

  void OnCreated() override { instance = this; }
};
