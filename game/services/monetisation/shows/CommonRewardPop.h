#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class Image;
class Rect;
class Text;

// A bubble that shows rewards side by side.
class CommonRewardPop final : public Component {
 public:
  // The side of the bubble that has the arrow.
  enum class SetAnchor { Top, Bottom, Left, Right };

  static void Describe(Description<CommonRewardPop>& type);

  void SetRewards(const std::vector<ItemAmountPair>& rewardList, SetAnchor side);
  void SetSize();

 private:
  static constexpr float kWidthOfOne = 170;
  static constexpr float kRewardWidth = 100;
  static constexpr float kPadding = 50;

  // The rewards' pictures. The parent of each one is its slot, which also has the amount.
  std::vector<Ref<Image>> RewardImgAr;
  std::vector<Ref<Text>> RewardTextAr;
  std::vector<Ref<GameObject>> _PlusAr;
  // The four arrows, in the order of SetAnchor.
  std::vector<Ref<GameObject>> Positions;
  Ref<Rect> AerrowParent;
  Ref<Rect> RewardParent;
  Ref<Rect> MainParent;
  // The gap between two slots.
  float spacing = 20;
  float Min_X_Size = 150;
  float Max_X_Size = 650;
  SetAnchor setAnchor = SetAnchor::Top;
  int ActivateRewardBox = 0;
};
