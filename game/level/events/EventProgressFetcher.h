#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/level/events/LossableEventData.h"

// Collects what the running level has earned for the live events. The player keeps it by winning, and loses most of it
// by leaving.
class EventProgressFetcher final : public Component {
 public:
  static inline Ref<EventProgressFetcher> instance;

  static void Describe(Description<EventProgressFetcher>& type);

  static std::vector<LossableEventData> GetEventProgressData(bool getUniqueData);
  // Returns what the player would lose with the level. Each kind of piece has only one entry.
  static std::vector<LossableEventData> GetDataAtStake();
  // Merges entries that count the same kind of piece. The first entry stays, with the amount of the last one.
  static std::vector<LossableEventData> GetUniqueLossableData(const std::vector<LossableEventData>& data);
  void _CheatAddStreak();

  void OnCreated() override { instance = this; }
};
