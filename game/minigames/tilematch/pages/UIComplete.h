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

// The page after a won level. The reward was already paid when the level was won. One button offers an ad, which pays
// the reward a second time. The other two only make the coins fly.
class UIComplete final : public UIPage, public IAdRewardProvider {
 public:
  static void Describe(Description<UIComplete>& type);

  void Initialise() override;
  void PlayShowAnimation() override;
  void PlayHideAnimation() override;

  // Pays the reward for the level. Until the coins fly, the coin counter shows the amount from before.
  void PayLevelReward();
  // Counts up from the number that the label shows now to `rewardAmounts`.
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
  // Called when the player presses a button. Returns false if the player had already pressed another one.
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
