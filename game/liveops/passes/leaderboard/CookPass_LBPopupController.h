#pragma once

#include "game/shell/popups/GamePopup.h"

class RecyclableScroller_CookPassLeaderBoard;

// The ranking by keys of the café's pass. Closes at once if the player has no keys.
class CookPass_LBPopupController final : public GamePopup {
 public:
  static void Describe(Description<CookPass_LBPopupController>& type);

  void OnStart() override { OpenPopup(); }

 private:
  void OpenPopup();
  Routine WaitForOn();

  Ref<RecyclableScroller_CookPassLeaderBoard> rows;
};
