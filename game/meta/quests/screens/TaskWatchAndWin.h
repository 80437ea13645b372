#pragma once

#include "engine/objects/Component.h"

class Button;
class PopupManager;
class StoryProvider;

// The row that leads from the list to the next level, where one wins stars. It shows while no task can be done.
class TaskWatchAndWin final : public Component {
 public:
  static void Describe(Description<TaskWatchAndWin>& type);

  // Whenever the list is built, or what the player has changes.
  void StartCheck();
  void Click();
  void OnStart() override;

 private:
  Ref<PopupManager> popups;
  Ref<StoryProvider> story;
  Ref<::Button> Button;
};
