#pragma once

#include "engine/objects/Component.h"

class Button;
class PopupManager;

// The row of the task list that says how to win stars. Its button closes the list, so that the player can play a level.
class TaskWatchAndWin final : public Component {
 public:
  static void Describe(Description<TaskWatchAndWin>& type);

  void Click();
  void OnStart() override;

 private:
  Ref<PopupManager> popups;
  Ref<::Button> Button;
};
