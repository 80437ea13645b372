#pragma once

#include "engine/objects/Component.h"

class PopupManager;

// Actions for buttons of the main screen. Templates name them, as in `"press": "HudButtonsCallbacks.NewsFeedButton"`.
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
