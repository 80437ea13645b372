#pragma once

#include "game/meta/quests/screens/StarAdButtons.h"
#include "game/meta/quests/screens/TaskAdRow.h"

// The row of the task list that gives a star for an ad. After some ads the player must wait; see AddStarManager.
class TaskWatchAdStar final : public TaskAdRow {
 public:
  static void Describe(Description<TaskWatchAdStar>& type);

  void GiveAdWatchReward() override;
  void OnEnabled() override;

 private:
  bool IsAllowed() const override;
  void SetShown(bool shown) override;

  Ref<Button> RemainnigButton;
  Ref<Text> RemainnigButtonText;
  Ref<Text> RemainnigButtonText_UI;
  StarAdButtons buttons;
};
