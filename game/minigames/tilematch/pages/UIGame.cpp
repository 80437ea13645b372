#include "game/minigames/tilematch/pages/UIGame.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/items/PUType.h"
#include "game/minigames/kit/audio/AudioController.h"
#include "game/minigames/kit/currency/CurrencyUIPanelSimple.h"
#include "game/minigames/kit/pages/NotchSaveArea.h"
#include "game/minigames/kit/pages/UIController.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"
#include "game/minigames/tilematch/flow/GameController.h"
#include "game/minigames/tilematch/flow/LevelController.h"
#include "game/minigames/tilematch/levels/LevelSave.h"
#include "game/minigames/tilematch/pages/UIIAPStore.h"
#include "game/minigames/tilematch/pages/UILevelNumberText.h"
#include "game/minigames/tilematch/powerups/PUController.h"
#include "game/minigames/tilematch/powerups/PUUIController.h"
#include "game/minigames/tilematch/powerups/PUUIPurchasePanel.h"
#include "game/minigames/tilematch/tutorial/BaseTutorial.h"
#include "game/minigames/tilematch/tutorial/FirstLevelTutorial.h"
#include "game/minigames/tilematch/tutorial/TutorialController.h"

namespace tilematch {

void DevPanelEnabler::RegisterPanel(GameObject& panel) { panel.SetActive(IsDevPanelDisplayed()); }

REGISTER(UIGame);

void UIGame::Describe(Description<UIGame>& type) {
  type.Field("coinsPanel", &UIGame::coinsPanel)
      .Field("exitButton", &UIGame::exitButton)
      .Field("exitButtonFadeAnimation", &UIGame::exitButtonFadeAnimation)
      .Field("safeAreaRectTransform", &UIGame::safeAreaRectTransform)
      .Field("levelNumberText", &UIGame::levelNumberText)
      .Field("shopButton", &UIGame::shopButton)
      .Field("powerUpsUIController", &UIGame::powerUpsUIController)
      .Field("tutorialPanelObject", &UIGame::tutorialPanelObject)
      .Field("tutorialTitleText", &UIGame::tutorialTitleText)
      .Field("tutorialDescriptionText", &UIGame::tutorialDescriptionText)
      .Field("devOverlay", &UIGame::devOverlay)
      .Call("ShopBtnClicked", &UIGame::ShopBtnClicked)
      .Call("ShowExitPopUp", &UIGame::ShowExitPopUp)
      .Call("SkipTutorial", &UIGame::SkipTutorial)
      .Call("ReloadDev", &UIGame::ReloadDev)
      .Call("HideDev", &UIGame::HideDev)
      .Call("OnLevelInputUpdatedDev", &UIGame::OnLevelInputUpdatedDev)
      .Call("PrevLevelDev", &UIGame::PrevLevelDev)
      .Call("NextLevelDev", &UIGame::NextLevelDev)
      .Call("CompleteDev", &UIGame::CompleteDev);
}

void UIGame::Initialise() {
  coinsPanel->Initialise();
  exitButtonFadeAnimation.HideNow();
  NotchSaveArea::RegisterRectTransform(*safeAreaRectTransform);
  NotchSaveArea::RegisterRectTransform(*tutorialPanelObject);
  DevPanelEnabler::RegisterPanel(*devOverlay);
}

void UIGame::PlayShowAnimation() {
  coinsPanel->Activate();
  exitButtonFadeAnimation.Show();
  UILevelNumberText::Show(false);
  UIController::OnPageOpened(*this);
}

void UIGame::PlayHideAnimation() {
  powerUpsUIController->PowerUpPurchasePanel().Close();
  coinsPanel->Disable();
  exitButtonFadeAnimation.Hide();
  UILevelNumberText::Hide(false);
  UIController::OnPageClosed(*this);
}

void UIGame::UpdateLevelNumber(int levelNumber) { UILevelNumberText::UpdateLevelNumber(levelNumber); }

void UIGame::FreezeCoins() const { coinsPanel->Disable(); }

void UIGame::SetTutorialText(std::string_view title, std::string_view description) {
  tutorialTitleText->SetText(title);
  tutorialDescriptionText->SetText(description);
  tutorialDescriptionText->Object().SetActive(!description.empty());
  KillActive(std::exchange(textPops, {}));
  for (const Text* const text : {tutorialTitleText.Get(), tutorialDescriptionText.Get()}) {
    text->Object().SetLocalScale(0);
    textPops.push_back(DOScale(text->Object(), 1.0f, 0.3f)->SetEasing(Ease::Type::BackOut));
  }
}

void UIGame::ShopBtnClicked() { UIController::ShowPage<UIIAPStore>(); }

void UIGame::ShowExitPopUp() {
  AudioController::PlayButtonSound();
  GameController::ReturnToMenu();
}

void UIGame::SetTutorialLayout(bool on) {
  tutorialPanelObject->Object().SetActive(on);
  for (GameObject* const object : {exitButton.Get(), shopButton.Get(), levelNumberText.Get()}) object->SetActive(!on);
  if (on) powerUpsUIController->HidePanels();
}

void UIGame::SkipTutorial() {
  if (auto* const lesson = dynamic_cast<FirstLevelTutorial*>(TutorialController::GetTutorial(TutorialID::FirstLevel)))
    lesson->OnSkipButtonClicked();
}

void UIGame::ReloadDev() { GameController::ReplayLevel(); }

void UIGame::HideDev() { devOverlay->SetActive(false); }

void UIGame::OnLevelInputUpdatedDev(const std::string& newLevel) {
  if (const std::optional<int> number = Json::Read<int>(newLevel)) PlayLevelDev(*number - 1);
}

void UIGame::PrevLevelDev() { PlayLevelDev(LevelController::DisplayedLevelIndex() - 1); }

void UIGame::NextLevelDev() { PlayLevelDev(LevelController::DisplayedLevelIndex() + 1); }

void UIGame::CompleteDev() { Run(HintUntilEnd()); }

void UIGame::PlayLevelDev(int index) {
  LevelSave& save = LevelController::GetLevelSave();
  save.RealLevelIndex = save.DisplayLevelIndex = std::max(index, 0);
  GameController::LoadLevel(save.DisplayLevelIndex);
}

Routine UIGame::HintUntilEnd() {
  while (GameController::IsGameActive()) {
    PUController::UsePowerUp(PUType::Hint);
    co_await Seconds(0.2f);
  }
}

}  // namespace tilematch
