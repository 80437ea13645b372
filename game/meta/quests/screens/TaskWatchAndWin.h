#pragma once

#include "engine/objects/Component.h"

class Button;
class PopupManager;

// The list's row on how one wins stars: its button closes the list.
class TaskWatchAndWin final : public Component {
 public:
  static void Describe(Description<TaskWatchAndWin>& type);

  void Click();
  void OnStart() override;

 private:
  Ref<PopupManager> popups;
  Ref<::Button> Button;
};
