#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/shell/payouts/Payouts.h"

// Remembers which gift boxes of an episode were paid. Stored as {"Item1":"1","Item2":[1,2]}, which means the boxes 1
// and 2 of episode 1.
struct GiftRecord {
  static void Describe(Description<GiftRecord>& type);
  // Returns an empty record of episode 1 if nothing readable is stored.
  static GiftRecord Load();
  static void Clear();
  // Whether any of the player's devices has paid the gift, as far as this device knows.
  static bool IsPaid(int episode, int rewardId);
  static Payouts::Receipt Pay(int episode, int rewardId, const Payouts::Items& rewards, std::string_view title);

  void Save() const;
  bool Has(int rewardId) const;
  bool IsOf(int episodeNo) const;

  std::string episode = "1";
  // The ids of the paid boxes. Has no value if the stored record lacks the list.
  std::optional<std::vector<int>> granted = std::vector<int>();
};
