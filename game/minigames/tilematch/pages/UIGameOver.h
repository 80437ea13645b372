#pragma once

#include "game/minigames/kit/pages/UIAnimations.h"
#include "game/minigames/kit/pages/UIPage.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/ports/IAdRewardProvider.h"

class Rect;

namespace tilematch {

// The page after a lost level.
class UIGameOver final : public UIPage, public IAdRewardProvider {
 public:
  static void Describe(Description<UIGameOver>& type);

  void Initialise() override;
  void PlayShowAnimation() override;
  void PlayHideAnimation() override;

  void ReviveButton();
  void ReviveCallback(bool watchedRV);
  void ReplayButton();
  void MenuButton();
  void WatchAds() override;
  void GiveAdWatchReward() override { ReviveCallback(true); }

 private:
  void PopIn();
  void Pulse();

  UIFadeAnimation backgroundFade;
  UIScaleAnimation levelFailed;
  UIScaleAnimation menuButtonScalable;
  UIScaleAnimation replayButtonScalable;
  UIScaleAnimation reviveButtonScalable;
  Ref<Rect> safeAreaRectTransform;
  TweenPtr continuePingPongCase;
};

}  // namespace tilematch
