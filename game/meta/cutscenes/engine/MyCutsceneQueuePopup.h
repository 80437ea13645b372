#pragma once

#include "game/shell/popups/GamePopup.h"

class CutsceneManager;

// Plays a cutscene when its turn comes in the queue of popups, and shows nothing itself. The first parameter is the
// cutscene's name, a std::string.
class MyCutsceneQueuePopup final : public GamePopup {
 public:
  static void Describe(Description<MyCutsceneQueuePopup>& type);

  void OnStart() override;

 private:
  Ref<CutsceneManager> _cutsceneManager;
};
