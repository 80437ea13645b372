#pragma once

#include "game/hud/rewards/screens/ChestBoxColor.h"
#include "game/hud/rewards/screens/RewardScreen.h"

class SkeletonView;

// A chest or a gift box opens by itself, and granted rewards jump out of it. Opened by SidePanelPopUp.
class RibbonRewardChestScreen final : public RewardScreen {
 public:
  static void Describe(Description<RibbonRewardChestScreen>& type);

  // Once for each opening.
  void ShowChest(const Pairs& pairs, Callback<> action, std::string_view title, ChestBoxColor color);
  // In place of the words below the rewards.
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
