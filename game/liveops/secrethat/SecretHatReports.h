#pragma once

#include <vector>

#include "game/shell/helpers/ItemAmountPair.h"

struct PickPlateEntry {
  // The plate, from 0.
  int Counter = 0;
  ItemAmountPair reward;
};

// What a run of the secret hat tells the analytics.
class SecretHatReports {
 public:
  static constexpr char EventStartKey[] = "PickPlateStartKey";
  static constexpr char PickPlateRestartKey[] = "PickPlateRestartKey";
  static constexpr char PickPlateRestartCounter[] = "PickPlateRestartCounter";

  // Once a day.
  static void StartEvent();
  static void EventComplete();
  // Today's paid runs since the last free one.
  static int GetReStartCounter();

  void BeginRun(bool isFree);
  // What lay under a hat that he did not pick. Kept until the run is over.
  void Add(const PickPlateEntry& entry) { Entries.push_back(entry); }
  void SendEntries();

 private:
  bool IsFreeTurn = true;
  std::vector<PickPlateEntry> Entries;
};
