#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/json/Node.h"

// What OnlyLevelAutoPlay records about one level. All fields are texts. A field that was not set is nullopt.
struct LevelStatusRecord {
  static constexpr int kSlots = 10;
  using Entry = std::optional<std::string>;

  static LevelStatusRecord FromJson(const Json::Node& node);
  Json::Node ToJson() const;

  Entry LevelNo;
  Entry TotalMoves;
  // The moves that were left and the goals that were open at each extra chance. In the file, these fields are called
  // "FirstRemainingMoves", "SecondRemainingMoves" .., and "TargetRemaining1Try", "TargetRemaining2Try" ..
  std::array<Entry, kSlots> RemainingMoves;
  std::array<Entry, kSlots> TargetRemaining;
  Entry IsFailedEvenAfter3Chance;
  Entry ExtraChanceCount;
  Entry Result;
};
