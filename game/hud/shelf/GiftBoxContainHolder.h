#pragma once

#include <span>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ImageTextPair.h"
#include "game/shell/helpers/ItemAmountPair.h"

// A box that shows what is in a gift. If there are more items than slots, the rest isn't shown.
class GiftBoxContainHolder final : public Component {
 public:
  static void Describe(Description<GiftBoxContainHolder>& type);

  void ShowGiftRewardContainer(std::span<const ItemAmountPair> pairs, Vec3 position, bool autoHide);
  // Shows the box without changing its place and size.
  void ShowGiftRewardContainer(std::span<const ItemAmountPair> pairs, bool autoHide);
  void HideGiftRewardContainer();

 private:
  Ref<GameObject> m_mainBox;
  std::vector<ImageTextPair> m_imageTextPair;
  Tween hiding;
};
