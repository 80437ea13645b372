#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// What the HUD's side buttons do.
class HudButtonsCallbacks final : public Component {
 public:
  static void Describe(Description<HudButtonsCallbacks>& type);

  void OnEndlessButtonClicked();
  void OpenLeaderboardNew();
  void PiggyBank();
  void OpenVIPOffer();
  void NewsFeedButton();
  void OpenGrannyMission();

 private:
  Ref<PopupManager> m_popupManager;
};
