#pragma once

#include "game/ports/Port.h"

// The goals that count the story's tasks, and watched ads.
class TaskGoalsPort : public Port<TaskGoalsPort> {
 public:
  // One more for the daily tasks of the kind MapTasks.
  virtual void CountMapTask() {}
  // One more for the daily tasks of the kind WatchAds.
  virtual void CountWatchedAd() {}
  // One more for the team quest's goal TaskComplete.
  virtual void CountTeamQuestTask() {}
};
