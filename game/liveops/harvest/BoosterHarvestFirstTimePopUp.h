#pragma once

#include <string>

#include "game/shell/popups/GamePopup.h"

class FloatingRewardBoxWithRewards;
class Text;
class WeekMonthlyEventTimer;

// Explains the harvest when the player opens it for the first time. Its button leads to the harvest's panel.
class BoosterHarvestFirstTimePopUp final : public GamePopup {
 public:
  static void Describe(Description<BoosterHarvestFirstTimePopUp>& type);
  static std::string GetTaskText();

  void PlayButton();
  void ShowGrandPrize();

  void OnPopupOpen() override;
  void OnDisabled() override;

 private:
  Ref<Text> m_timer;
  Ref<Text> boosterHarvestText;
  Ref<FloatingRewardBoxWithRewards> prizeBox;
  Ref<WeekMonthlyEventTimer> schedule;
};
