#pragma once

#include "game/ports/Port.h"

// Counts tasks of the story and watched ads for the goals of live events.
class TaskGoalsPort : public Port<TaskGoalsPort> {
 public:
  // Counts a task of the story for the daily tasks of the type MapTasks.
  virtual void CountMapTask() {}
  // Counts a watched ad for the daily tasks of the type WatchAds.
  virtual void CountWatchedAd() {}
  // Counts a task of the story for the team quest's goal TaskComplete. The end of any cutscene counts as one.
  virtual void CountTeamQuestTask() {}
};
