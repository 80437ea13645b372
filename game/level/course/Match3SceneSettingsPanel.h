#pragma once

#include "engine/objects/Component.h"
#include "game/shell/helpers/DoubleTap.h"

class Animator;
class PopupManager;
class SwitchButtonComponent;

// The gear of the level scene, which unfolds the switches for music and sound and the way out.
class Match3SceneSettingsPanel final : public Component {
 public:
  static void Describe(Description<Match3SceneSettingsPanel>& type);

  // Nothing while input is locked or a tutorial runs.
  void SettingsButtonClick();
  void Open();
  void Close();
  // The open buttons lie over the board's corner.
  void OnPressedBeside();
  void MusicButtonClick();
  void SoundButtonClick();
  void Exit();
  // Not on a level with a tutorial, nor once it is won or lost.
  bool CanExit() const;
  // Stops the time, and asks.
  void AskOrExit();
  // Hands a press of the back key to the current popup.
  void UUpdate();
  // With no popup open: puts the armed tool away, else folds the switches up, else asks whether to leave.
  void OnBackKey();
  void OnStart() override;
  // Falling pieces may end the level while the switches are open: the gear is locked then, and the way out shut.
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
  // The second half of a double tap does not fold up what the first half has opened.
  DoubleTap doubleTap;
};
