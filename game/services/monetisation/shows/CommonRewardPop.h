#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class Image;
class Rect;
class Text;

// A bubble that lists rewards side by side.
class CommonRewardPop final : public Component {
 public:
  // The bubble's side that carries the arrow.
  enum class SetAnchor { Top, Bottom, Left, Right };

  static void Describe(Description<CommonRewardPop>& type);

  void SetRewards(const std::vector<ItemAmountPair>& rewardList, SetAnchor side);
  void SetSize();

 private:
  static constexpr float kWidthOfOne = 170;
  static constexpr float kRewardWidth = 100;
  static constexpr float kPadding = 50;

  // Each image's parent is its slot.
  std::vector<Ref<Image>> RewardImgAr;
  std::vector<Ref<Text>> RewardTextAr;
  std::vector<Ref<GameObject>> _PlusAr;
  // The arrows, by SetAnchor.
  std::vector<Ref<GameObject>> Positions;
  Ref<Rect> AerrowParent;
  Ref<Rect> RewardParent;
  Ref<Rect> MainParent;
  // The spacing of the row of slots.
  float spacing = 20;
  float Min_X_Size = 150;
  float Max_X_Size = 650;
  SetAnchor setAnchor = SetAnchor::Top;
  int ActivateRewardBox = 0;
};
