#pragma once

#include "engine/objects/Component.h"

class GameObject;
class PopupManager;

// The main screen's button of the no-ads offer, there from the first interstitial on.
class NoAds_Inapp_Opener final : public Component {
 public:
  static inline Ref<NoAds_Inapp_Opener> Instance;

  static void Describe(Description<NoAds_Inapp_Opener>& type);
  static bool IsNoAdButtonShow();

  void TurnOnOffAdButton();
  void OpenNoAdsInApp();

  void OnCreated() override;
  void OnEnabled() override { TurnOnOffAdButton(); }

 private:
  Ref<GameObject> NoAdsButton;
  Ref<PopupManager> popupManager;
};
