#pragma once

#include "game/services/monetisation/ads/DeviceButtonPanelCallbackReceiver.h"

// Shows an ad when the player returns to the game after leaving it by the home button. There is none in a level or
// during a scene of the story.
class AppOpenAdShow final : public Component, public IHomeButtonClickListener, public IMenuButtonClickListener {
 public:
  void onHomePressed() override { canShowAd = true; }
  void onMenuPressed() override { canShowAd = true; }

  void OnStart() override;
  void OnPause(bool paused) override;
  void OnQuit() override;

 private:
  static inline bool canShowAd = false;

  Ref<HomeWatcher> homeWatcher;
};
