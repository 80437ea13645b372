#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// Shows OutOfMemoryPopup once if the device reports that its memory is low. Waits until a cutscene ends and no tutorial
// is running.
class OutOfMemoryChecker final : public Component {
 public:
  static void Describe(Description<OutOfMemoryChecker>& type);

  void OnEnabled() override;

 private:
  void OnMemoryLow();
  void OnCutscene(bool isStarted);

  Ref<PopupManager> _popupManager;
  bool hasHeard = false;
  bool isShowedOnce = false;
};
