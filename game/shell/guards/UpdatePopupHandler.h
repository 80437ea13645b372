#pragma once

#include "engine/objects/Component.h"

class PopupManager;

class UpdatePopupHandler final : public Component {
 public:
  static void Describe(Description<UpdatePopupHandler>& type);

  // Shows UpdateVersionPopup when a new version is waiting.
  void CheckForUpdatePanel();

  // Switched on with the popup.
  Ref<GameObject> container;

 private:
  Ref<PopupManager> _popUpManager;
};
