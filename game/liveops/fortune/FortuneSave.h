#pragma once

#include <cstdint>

template <class T>
class Description;

// The state of Henry's fortune as one text in the player's public record. By it, the player's other devices know of a
// bought track and of chests that were opened.
struct FortuneSave {
  static void Describe(Description<FortuneSave>& type);
  static FortuneSave Current();
  // Writes this device's state to the local store. The public record gets it with its next update.
  static void Save();
  // Call this when the player's public record has arrived. Takes over what is further there: more opened chests, more
  // candies, or a bought track. Nothing in the fortune is ever taken back, so the further state is always right.
  // Returns true if something has changed here.
  static bool Merge();
  bool operator==(const FortuneSave&) const = default;

  int level = 0;
  int score = 0;
  bool isCoinBought = false;
  bool isBoosterBought = false;
  int coinClaimed = 0;
  int boosterClaimed = 0;
  // When the player first opened the event in its present run, in ticks; 0 if they have not opened it yet. Other
  // devices then don't show the start popup again.
  int64_t openedAt = 0;
};
