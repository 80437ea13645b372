#pragma once

#include <vector>

#include "game/liveops/common/EventPopup.h"

class Animator;
class MyCandyLevelMaster;
class MyMockScoreManager;
class Text;

// The main window of the booster rush. Shows the three baskets, and which tier the player has reached.
class BoosterRushMainPopUp final : public EventPopup {
 public:
  static void Describe(Description<BoosterRushMainPopUp>& type);

  void OnPopupOpen() override;
  void OnCloseClicked();
  void OnInfoClicked();
  void OnContinueClicked();

 private:
  void OnEventEnded() override;
  void SetDataWithoutAnimation(int step);
  void SetCrownAnimation(int step);
  void SetArrowPosition(int step);
  Routine AnimateStep(int tier);

  Ref<Text> rule;
  Ref<Image> m_filler;
  Ref<Text> m_amount;
  Ref<GameObject> m_arrowTransform;
  Ref<Animator> m_animator;
  float fillDuration = 0.6f;
  float arrowMoveDuration = 0.6f;
  std::vector<Ref<GameObject>> allBaskets;
  Ref<MyCandyLevelMaster> _levelManager;
  Ref<MyMockScoreManager> _mockScoreManager;
};
