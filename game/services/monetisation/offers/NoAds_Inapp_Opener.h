#pragma once

#include "engine/objects/Component.h"

class GameObject;
class PopupManager;

// The button on the main screen that opens the "no ads" offer. Appears when the player has seen the first interstitial.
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
