#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/time/Routine.h"
#include "game/minigames/kit/pages/UIAnimations.h"
#include "game/minigames/kit/pages/UIPage.h"
#include "game/minigames/kit/tween/TweenCase.h"

class GameObject;
class Rect;
class Text;

namespace tilematch {

class CurrencyUIPanelSimple;
class PUUIController;

// The developers' overlay is always hidden, because IsDevPanelDisplayed returns false.
struct DevPanelEnabler {
  static bool IsDevPanelDisplayed() { return false; }
  static void RegisterPanel(GameObject& panel);
};

// The page with the board, its buttons and its coin counter.
class UIGame final : public UIPage {
 public:
  static void Describe(Description<UIGame>& type);

  void Initialise() override;
  void PlayShowAnimation() override;
  void PlayHideAnimation() override;

  void UpdateLevelNumber(int levelNumber);
  // Stops updating the coin counter until this page is shown again. After a win, the player sees the new coins first on
  // the page UIComplete.
  void FreezeCoins() const;
  PUUIController& PowerUpsUIController() const { return *powerUpsUIController; }
  void ActivateTutorial() { SetTutorialLayout(true); }
  void DisableTutorial() { SetTutorialLayout(false); }
  // Both are text keys with "@", such as "@Welcome".
  void SetTutorialText(std::string_view title, std::string_view description);
  void ShopBtnClicked();
  void ShowExitPopUp();

  // These six are for the buttons of the developers' overlay.
  void ReloadDev();
  void HideDev();
  void OnLevelInputUpdatedDev(const std::string& newLevel);
  void PrevLevelDev();
  void NextLevelDev();
  void CompleteDev();

 private:
  void SetTutorialLayout(bool on);
  void SkipTutorial();
  void PlayLevelDev(int index);
  Routine HintUntilEnd();

  Ref<CurrencyUIPanelSimple> coinsPanel;
  Ref<GameObject> exitButton;
  UIFadeAnimation exitButtonFadeAnimation;
  Ref<Rect> safeAreaRectTransform;
  Ref<GameObject> levelNumberText;
  Ref<GameObject> shopButton;
  Ref<PUUIController> powerUpsUIController;
  Ref<Rect> tutorialPanelObject;
  Ref<Text> tutorialTitleText;
  Ref<Text> tutorialDescriptionText;
  Ref<GameObject> devOverlay;
  std::vector<TweenPtr> textPops;
};

}  // namespace tilematch
