#pragma once

#include "engine/objects/Component.h"
#include "game/shell/helpers/DoubleTap.h"

class Animator;
class PopupManager;
class SwitchButtonComponent;

// The gear button in a level. It opens a row with the switches for music and sound, and the button that leaves the
// level.
class Match3SceneSettingsPanel final : public Component {
 public:
  static void Describe(Description<Match3SceneSettingsPanel>& type);

  // Opens or closes the row of buttons. Does nothing while input is locked or a tutorial runs.
  void SettingsButtonClick();
  void Open();
  void Close();
  // Closes the row when the player presses beside it, because its buttons cover a corner of the board.
  void OnPressedBeside();
  void MusicButtonClick();
  void SoundButtonClick();
  void Exit();
  // False while a tutorial runs, and when the level is lost, won or sure to be won.
  bool CanExit() const;
  // Opens LevelQuitPopup, which asks whether to leave, and pauses the level.
  void AskOrExit();
  // Passes a press of the back key on to the current popup.
  void UUpdate();
  // Handles the back key while no popup is open. If a tool is armed, puts it away. Otherwise closes the row if it is
  // open, or asks whether to leave the level.
  void OnBackKey();
  void OnStart() override;
  // Closes the row when the level ends, which falling pieces can cause at any time. After that, neither the gear nor
  // the button that leaves the level works.
  void OnUpdate() override;
  void OnDisabled() override { AllowBackKey(); }

  bool isOpen = false;

 private:
  static void AllowBackKey();
  void ShowSwitches();

  Ref<PopupManager> _popupManager;
  Ref<Animator> animator;
  Ref<SwitchButtonComponent> MusicButtonComponent;
  Ref<SwitchButtonComponent> SoundButtonComponent;
  // Ignores the second half of a double tap, which would close the row that the first half has opened.
  DoubleTap doubleTap;
};
