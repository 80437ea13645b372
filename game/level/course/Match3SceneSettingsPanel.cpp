/*
 * Runs the row of buttons behind the gear and decides what the back key does during a level. Back
 * presses arrive on two paths: UUpdate hands them to an open popup, and OnBackKey, which OnStart
 * hooks to the escape helper, deals with the rest. Leaving goes from Exit through CanExit to a
 * popup that asks first. Open and Close keep isOpen in step with the animation, and the gear,
 * OnUpdate and the back key all go by that flag.
 */
#include "game/level/course/Match3SceneSettingsPanel.h"

#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Scenes.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/app/SceneNames.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/leave/LevelQuitPopup.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/audio/SwitchButtonComponent.h"
#include "game/shell/guards/EscapeHelper.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(Match3SceneSettingsPanel);

void Match3SceneSettingsPanel::Describe(Description<Match3SceneSettingsPanel>& type) {
  using Self = Match3SceneSettingsPanel;
  type.Inject(&Self::_popupManager)
      .Field("animator", &Self::animator)
      .Field("MusicButtonComponent", &Self::MusicButtonComponent)
      .Field("SoundButtonComponent", &Self::SoundButtonComponent)
      .Call("SettingsButtonClick", &Self::SettingsButtonClick)
      .Call("OnPressedBeside", &Self::OnPressedBeside)
      .Call("MusicButtonClick", &Self::MusicButtonClick)
      .Call("SoundButtonClick", &Self::SoundButtonClick)
      .Call("Exit", &Self::Exit);
}

void Match3SceneSettingsPanel::SettingsButtonClick() {
  if (Match3GameplayStateManager::Instance->IsUserInterActionLocked()) return;
  if (Match3TutorialController::Instance && Match3TutorialController::Instance->IsAnyTutorialActive()) return;
  if (doubleTap.IsOn()) return;
  // Begins only after all the checks, so a press that was refused doesn't use up the time in which
  // further taps are ignored.
  doubleTap.Begin();
  isOpen ? Close() : Open();
}

void Match3SceneSettingsPanel::Open() {
  animator->Play("Open");
  isOpen = true;
  ShowSwitches();
}

void Match3SceneSettingsPanel::Close() {
  animator->Play("Close");
  isOpen = false;
}

void Match3SceneSettingsPanel::OnPressedBeside() {
  if (isOpen) Close();
}

// Reads both settings afresh from AudioManager, so the switches show what is really set. Each
// change here has to be followed by this call.
void Match3SceneSettingsPanel::ShowSwitches() {
  MusicButtonComponent->Init(AudioManager::MusicOn());
  SoundButtonComponent->Init(AudioManager::SFXOn());
}

void Match3SceneSettingsPanel::MusicButtonClick() {
  AudioManager::Instance->SetMusicOn(!AudioManager::MusicOn());
  ShowSwitches();
}

void Match3SceneSettingsPanel::SoundButtonClick() {
  AudioManager::Instance->SetSFXOn(!AudioManager::SFXOn());
  ShowSwitches();
}

void Match3SceneSettingsPanel::Exit() {
  // The back key gets here without the row being open, so the check can't be left to the button.
  if (!CanExit()) return;
  Close();
  AskOrExit();
}

bool Match3SceneSettingsPanel::CanExit() const {
  const Match3TutorialController* const tutorials = Match3TutorialController::Instance;
  const Match3GameplayStateManager& level = *Match3GameplayStateManager::Instance;
  return !(tutorials && tutorials->HasTutorial()) && !level.HasEnded() && !level.IsSureToWin();
}

void Match3SceneSettingsPanel::AskOrExit() {
  if (_popupManager->IsOpen<LevelQuitPopup>()) return;
  // If no popup comes up, the level isn't paused either, because there would be no question to end
  // the pause.
  if (LevelQuitPopup* const question = _popupManager->Show<LevelQuitPopup>()) question->PauseLevel();
}

void Match3SceneSettingsPanel::UUpdate() {
  if (Input::BackPressed() && _popupManager->IsAnyPopupOpen()) _popupManager->CurrentPopup()->OnEscapePressed();
}

void Match3SceneSettingsPanel::OnStart() {
  AllowBackKey();
  if (EscapeHelper::Instance) EscapeHelper::Instance->OnFreePress.Add(this, &Match3SceneSettingsPanel::OnBackKey);
}

void Match3SceneSettingsPanel::OnUpdate() {
  // Testing isOpen keeps the closing animation from starting again on each update after the end.
  if (isOpen && Match3GameplayStateManager::Instance->HasEnded()) Close();
}

void Match3SceneSettingsPanel::OnBackKey() {
  if (Scenes::Get(SceneNames::kLoading) || Match3GameplayStateManager::Instance->IsUserInterActionLocked()) return;
  if (Match3TutorialController::Instance && Match3TutorialController::Instance->IsAnyTutorialActive()) return;
  MyMatch3BoosterManager* const tools = MyMatch3BoosterManager::Instance;
  // An armed tool uses up the press. The row and the level stay as they are until the next one.
  if (tools && tools->IsAnyToolArmed()) return tools->PutArmedToolAway();
  isOpen ? Close() : Exit();
}

void Match3SceneSettingsPanel::AllowBackKey() {
  if (EscapeHelper::Instance) EscapeHelper::Instance->StartUpdate();
}
