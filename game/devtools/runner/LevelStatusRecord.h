#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/json/Node.h"

// How one level went for the level runner. All fields are texts, and absent until they are set.
struct LevelStatusRecord {
  static constexpr int kSlots = 10;
  using Entry = std::optional<std::string>;

  static LevelStatusRecord FromJson(const Json::Node& node);
  Json::Node ToJson() const;

  Entry LevelNo;
  Entry TotalMoves;
  // As they stood at each extra chance: "FirstRemainingMoves" .. and "TargetRemaining1Try" ..
  std::array<Entry, kSlots> RemainingMoves;
  std::array<Entry, kSlots> TargetRemaining;
  Entry IsFailedEvenAfter3Chance;
  Entry ExtraChanceCount;
  Entry Result;
};
