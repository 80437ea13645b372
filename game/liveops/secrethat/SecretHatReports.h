#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct PickPlateEntry {
  // The number of the plate, from 0.
  int Counter = 0;
  ItemAmountPair reward;
};

// Reports the runs of the secret hat to the analytics.
class SecretHatReports {
 public:
  static constexpr char EventStartKey[] = "PickPlateStartKey";
  static constexpr char PickPlateRestartKey[] = "PickPlateRestartKey";
  static constexpr char PickPlateRestartCounter[] = "PickPlateRestartCounter";

  // Reports that the event has started, at most once a day.
  static void StartEvent();
  static void EventComplete();
  // Returns how many runs the player has paid for today since the free run.
  static int GetReStartCounter();

  void BeginRun(bool isFree);
  // Notes a reward under a hat that the player did not pick. SendEntries reports these rewards when the run is over.
  void Add(const PickPlateEntry& entry) { Entries.push_back(entry); }
  void SendEntries();

 private:
  bool IsFreeTurn = true;
  std::vector<PickPlateEntry> Entries;
};
