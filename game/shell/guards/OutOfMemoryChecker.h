#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// After the first word of low memory it shows OutOfMemoryPopup once: when a cutscene next ends outside a tutorial.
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
