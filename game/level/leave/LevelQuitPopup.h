#pragma once

#include "engine/objects/Lock.h"
#include "game/shell/popups/GamePopup.h"

class LevelLeaveConfirmation;

// Asks before a running level is left. Its opener stops the time and locks the board; it lets both go on.
class LevelQuitPopup final : public GamePopup {
 public:
  static void Describe(Description<LevelQuitPopup>& type);

  // Begins with the first warning. Every show does it.
  void Init();
  void CloseButtonClick() { ContinueButtonClick(); }
  void ContinueButtonClick();
  // Without further warnings.
  void QuitButtonClick() { CompleteQuit(); }

  void OnPopupOpen() override { Init(); }
  void OnClose() override;

  // Until the popup closes.
  void PauseLevel();

 private:
  void CompleteQuit();

  Ref<LevelLeaveConfirmation> levelLeaveConfirmation;
  Lock inputLock;
};
