#pragma once

#include "game/liveops/common/EventSidePanel.h"

class DuelSide;
class Slider;

// The running duel beside the popups of a level.
class DavazuzevIvezaLevelSidePanel final : public EventSidePanel {
 public:
  static void Describe(Description<DavazuzevIvezaLevelSidePanel>& type);

  void Init() override;
  void UpdateScore();

 private:
  void SetSlider(int currentScore, int oppponentScore);

  Ref<DuelSide> CurrentProfilePic;
  Ref<DuelSide> OpponentProfilePic;
  Ref<Slider> CurrentSlider;
  Ref<Slider> OpponentSlider;
};
