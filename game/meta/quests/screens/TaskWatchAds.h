#pragma once

#include "game/meta/quests/screens/TaskAdRow.h"

class Group;

// The row of the task list that gives coins for an ad.
class TaskWatchAds final : public TaskAdRow {
 public:
  static void Describe(Description<TaskWatchAds>& type);

  void TurnOnOffObjectCoinAd() { SetShown(false); }

 private:
  void SetShown(bool shown) override;

  Ref<Group> WatchAdParent;
};
