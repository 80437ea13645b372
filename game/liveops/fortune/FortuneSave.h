#pragma once

#include <cstdint>

template <class T>
class Description;

// The fortune as one text, which travels in the player's record: a bought track goes with him to his next device.
struct FortuneSave {
  static void Describe(Description<FortuneSave>& type);
  static FortuneSave Current();
  // Writes the text; the record takes it with its next update.
  static void Save();
  // After the record has come. Nothing of the fortune is ever taken back, so the further of two states is right. True
  // when that was the other device's.
  static bool Merge();
  bool operator==(const FortuneSave&) const = default;

  int level = 0;
  int score = 0;
  bool isCoinBought = false;
  bool isBoosterBought = false;
  int coinClaimed = 0;
  int boosterClaimed = 0;
  // The run of the event that this moment lies in needs no start popup any more.
  int64_t openedAt = 0;
};
