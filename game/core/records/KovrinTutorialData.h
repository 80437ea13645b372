#pragma once

#include "game/core/records/SerializableData.h"

// The record "Tutorial": the tutorials that the player has completed.
struct KovrinTutorialData final : SavedRecord<KovrinTutorialData> {
  static void Describe(Description<KovrinTutorialData>& type);

  KovrinTutorialData() = default;
  explicit KovrinTutorialData(OrderedMap<std::string, int> tutorialInfo) : tutorialInfo(std::move(tutorialInfo)) {}

  // Has the value 1 for the name of each completed tutorial.
  OrderedMap<std::string, int> tutorialInfo;
};
