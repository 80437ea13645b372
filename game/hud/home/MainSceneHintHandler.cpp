#include "game/hud/home/MainSceneHintHandler.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/hud/home/SceneButtonsUI.h"
#include "game/hud/unlocks/TutorialManager.h"
#include "game/ports/StoryPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(MainSceneHintHandler);

void MainSceneHintHandler::Describe(Description<MainSceneHintHandler>& type) {
  using Self = MainSceneHintHandler;
  type.Inject(&Self::m_popupManager)
      .Field("m_taskPopupButton", &Self::m_taskPopupButton)
      .Field("m_hintUI", &Self::m_hintUI)
      .Field("m_fadedArea", &Self::m_fadedArea)
      .Field("m_taskCharacterHintPos", &Self::m_taskCharacterHintPos)
      .Field("m_message", &Self::m_message)
      .Field("m_hintCharacter", &Self::m_hintCharacter)
      .Call("ShowTaskPopupHint", &Self::ShowTaskPopupHint);
}

// Moves the hint's copy of the tasks button with the real one, which changes its place when the screen turns. Not while
// a window is open: the real button has then left the screen, and the player must still be able to tap the copy.
void MainSceneHintHandler::OnLateUpdate() {
  if (hintedButton && !m_popupManager->IsAnyPopupOpen()) m_fadedArea->Object().SetPosition(hintedButton->Position());
}

// The back key does nothing while isTutorialRunning is set. Reset it if the scene ends before the player has tapped the
// hint.
void MainSceneHintHandler::OnDisabled() {
  if (std::exchange(IsMainSceneHintOn, false)) TutorialManager::isTutorialRunning = false;
}

void MainSceneHintHandler::ShowTaskPopupHint() {
  // This is called twice when the opening cutscene ends. A quick player has already opened the tasks before the second
  // call.
  if (m_popupManager->IsOpen("TasksPopup")) return;
  TutorialManager::isTutorialRunning = true;
  // Hide the hand that points at the real tasks button, because the hint has a hand of its own.
  SceneButtonsUI::Instance->SetActiveBottomArea(false);
  SetHintOnButton(*m_taskPopupButton, Terms::Get(TaskPopupHintMessage), m_taskCharacterHintPos);
}

void MainSceneHintHandler::SetHintOnButton(const GameObject& button, std::string_view message, Vec2 characterPosition) {
  m_hintCharacter->SetLocalPosition(characterPosition);
  m_message->SetText(message);
  m_hintUI->SetActive(true);
  m_fadedArea->OnClick.Clear();
  hintedButton = &button;
  m_fadedArea->OnClick.Add(this, &MainSceneHintHandler::OnHintTapped);
}

void MainSceneHintHandler::OnHintTapped() {
  SceneButtonsUI::Instance->ClickEffectOfTaskIcon();
  TutorialManager::isTutorialRunning = false;
  m_hintUI->SetActive(false);
  if (m_popupManager->IsAnyPopupOpen()) return;
  StoryPort::Get().ShowTasksPopup("TasksTab");
  StoryPort::Get().SetTasksTutorialMode();
}
