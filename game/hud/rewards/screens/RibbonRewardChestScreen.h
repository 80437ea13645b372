#pragma once

#include "game/hud/rewards/screens/ChestBoxColor.h"
#include "game/hud/rewards/screens/RewardScreen.h"

class SkeletonView;

// Shows granted rewards that jump out of a chest or a gift box. SidePanelPopUp opens this screen.
class RibbonRewardChestScreen final : public RewardScreen {
 public:
  static void Describe(Description<RibbonRewardChestScreen>& type);

  // Call this exactly once after opening the screen.
  void ShowChest(const Pairs& pairs, Callback<> action, std::string_view title, ChestBoxColor color);
  // Replaces the text below the rewards.
  void SetNote(std::string_view text);

 private:
  Routine OpenChest(Ref<SkeletonView> chest);
  void OnViewLanded() override;
  Routine HideCanvas() override;

  Ref<SkeletonView> m_skeletonGraphicRedChestBox;
  Ref<SkeletonView> m_skeletonGraphicRGBBox;
  Ref<Text> m_tapToClaim;
  Ref<GameObject> BoxOpenParticles;
};
