#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/shell/payouts/Payouts.h"

// Which gift boxes of an episode have been granted; stored as {"Item1":"1","Item2":[1,2]}.
struct GiftRecord {
  static void Describe(Description<GiftRecord>& type);
  // What is missing or cannot be read is an empty record of episode 1.
  static GiftRecord Load();
  static void Clear();
  // On any of the player's devices, as far as this one knows.
  static bool IsPaid(int episode, int rewardId);
  static Payouts::Receipt Pay(int episode, int rewardId, const Payouts::Items& rewards, std::string_view title);

  void Save() const;
  bool Has(int rewardId) const;
  bool IsOf(int episodeNo) const;

  std::string episode = "1";
  // None when the stored record lacks its list.
  std::optional<std::vector<int>> granted = std::vector<int>();
};
