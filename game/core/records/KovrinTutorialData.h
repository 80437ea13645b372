#pragma once

#include "game/core/records/SerializableData.h"

// The record "Tutorial".
struct KovrinTutorialData final : SavedRecord<KovrinTutorialData> {
  static void Describe(Description<KovrinTutorialData>& type);

  KovrinTutorialData() = default;
  explicit KovrinTutorialData(OrderedMap<std::string, int> tutorialInfo) : tutorialInfo(std::move(tutorialInfo)) {}

  // 1 under the name of each completed tutorial.
  OrderedMap<std::string, int> tutorialInfo;
};
