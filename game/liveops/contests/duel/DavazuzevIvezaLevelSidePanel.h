#pragma once

#include "game/liveops/common/EventSidePanel.h"

class DuelSide;
class Slider;

// Shows the running duel beside a level's popups.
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
