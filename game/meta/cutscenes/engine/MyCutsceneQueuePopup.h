#pragma once

#include "game/shell/popups/GamePopup.h"

class CutsceneManager;

// Shows nothing: it plays the cutscene that its first parameter names, a std::string, when the popup queue reaches it.
class MyCutsceneQueuePopup final : public GamePopup {
 public:
  static void Describe(Description<MyCutsceneQueuePopup>& type);

  void OnStart() override;

 private:
  Ref<CutsceneManager> _cutsceneManager;
};
