#pragma once

#include "engine/objects/Component.h"

class PopupManager;

class UpdatePopupHandler final : public Component {
 public:
  static void Describe(Description<UpdatePopupHandler>& type);

  // Shows UpdateVersionPopup if there is a new version of the game.
  void CheckForUpdatePanel();

  // Activated when the popup is shown. May be null.
  Ref<GameObject> container;

 private:
  Ref<PopupManager> _popUpManager;
};
