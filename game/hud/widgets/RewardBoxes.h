#pragma once

#include <span>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ImageTextPair.h"
#include "game/shell/helpers/ItemAmountPair.h"

// A small box that pops up to show what a prize contains, and closes by itself after `m_visibleTime` seconds.
class FloatingRewardBox : public Component {
 public:
  static void Describe(Description<FloatingRewardBox>& type);

  void ShowReward();

  void OnDisabled() override { showing.Kill(); }

 private:
  Ref<GameObject> m_rewardBox;
  float m_visibleTime = 1;
  Tween showing;
};

class FloatingRewardBoxWithRewards final : public FloatingRewardBox {
 public:
  static void Describe(Description<FloatingRewardBoxWithRewards>& type);
  // Shows the items in the slots. If there are more items than slots, the rest isn't shown.
  static void Fill(const std::vector<ImageTextPair>& slots, std::span<const ItemAmountPair> pairs);
  static void Hide(const std::vector<ImageTextPair>& slots);

  void ShowReward(std::span<const ItemAmountPair> pairs);

 private:
  std::vector<ImageTextPair> m_imageTextPairs;
};
