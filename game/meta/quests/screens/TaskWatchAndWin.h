#pragma once

#include "engine/objects/Component.h"

class Button;
class PopupManager;

// A button of the list that only leaves it.
class TaskWatchAndWin final : public Component {
 public:
  static void Describe(Description<TaskWatchAndWin>& type);

  void Click();
  void OnStart() override;

 private:
  Ref<PopupManager> popups;
  Ref<::Button> Button;
};
