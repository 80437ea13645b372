#pragma once

#include <vector>

#include "game/ports/Port.h"

// What the developers' tools know of the story.
class StoryDebugPort : public Port<StoryDebugPort> {
 public:
  struct QuestCosts {
    // The number of the quest's state.
    int state = 0;
    // In stars: of all tasks of its definition, and of its active tasks that are completed.
    int allTasks = 0;
    int completedTasks = 0;
  };

  virtual std::vector<QuestCosts> ActiveQuestCosts() const { return {}; }
};
