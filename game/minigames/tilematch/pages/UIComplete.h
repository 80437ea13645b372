#pragma once

#include "game/minigames/kit/helpers/SimpleCallback.h"
#include "game/minigames/kit/pages/UIAnimations.h"
#include "game/minigames/kit/pages/UIPage.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/ports/IAdRewardProvider.h"

class Button;
class Rect;
class Text;

namespace tilematch {

class CurrencyUIPanelSimple;

// The page of a won level. The reward has been paid with the win; its buttons only let the coins fly.
class UIComplete final : public UIPage, public IAdRewardProvider {
 public:
  static void Describe(Description<UIComplete>& type);

  void Initialise() override;
  void PlayShowAnimation() override;
  void PlayHideAnimation() override;

  // Pays the level, but the coin counter keeps what the player had before.
  void PayLevelReward();
  // Counts up from what it shows.
  void ShowRewardLabel(int rewardAmounts, bool immediately = false, float duration = 0.3f,
                       SimpleCallback onComplted = {});
  void MultiplyRewardButton();
  void NextLevelButton();
  void HomeButton();
  void WatchAds() override;
  void NoteEarned() override;
  void GiveAdWatchReward() override;

 private:
  void PayReward();
  void ShowButtons();
  void SetButtonsInteractable(bool interactable);
  // False when the player has chosen already.
  bool Choose();
  void FlyCoins(void (UIComplete::*then)());
  void GoOn();
  void GoHome();

  UIFadeAnimation backgroundFade;
  UIScaleAnimation levelCompleteLabel;
  UIScaleAnimation rewardLabel;
  Ref<Text> rewardAmountText;
  Ref<CurrencyUIPanelSimple> coinsPanelUI;
  UIScaleAnimation coinsPanelScalable;
  Ref<Button> multiplyRewardButton;
  UIFadeAnimation multiplyRewardButtonFade;
  Ref<Button> nextLevelButton;
  UIScaleAnimation nextLevelButtonScaleAnimation;
  Ref<Button> homeButton;
  UIScaleAnimation homeButtonScaleAnimation;
  Ref<Rect> safeAreaTransform;
  int currentReward = 0;
  int shownReward = 0;
  bool hasChosen = false;
  bool isDoubled = false;
  TweenPtr rewardTweenCase;
};

}  // namespace tilematch
