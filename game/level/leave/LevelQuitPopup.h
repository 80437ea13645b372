#pragma once

#include "engine/objects/Lock.h"
#include "game/shell/popups/GamePopup.h"

class LevelLeaveConfirmation;

// Asks whether to leave a running level. Call PauseLevel after opening it; closing it ends the pause.
class LevelQuitPopup final : public GamePopup {
 public:
  static void Describe(Description<LevelQuitPopup>& type);

  // Shows the first warning. Runs whenever the popup opens.
  void Init();
  void CloseButtonClick() { ContinueButtonClick(); }
  void ContinueButtonClick();
  // Leaves the level without showing the other warnings.
  void QuitButtonClick() { CompleteQuit(); }

  void OnPopupOpen() override { Init(); }
  void OnClose() override;

  // Stops time and locks the board until the popup closes.
  void PauseLevel();

 private:
  void CompleteQuit();

  Ref<LevelLeaveConfirmation> levelLeaveConfirmation;
  Lock inputLock;
};
