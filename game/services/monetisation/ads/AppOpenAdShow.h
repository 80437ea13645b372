#pragma once

#include "game/services/monetisation/ads/DeviceButtonPanelCallbackReceiver.h"

// Shows the app-open ad to a player who comes back after leaving by the home button, except on the board.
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
