#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class Animator;
class Image;
class LocalizationLabelBase;
class Text;
class UI_TimeSpan;

NAMED_ENUM(RewardsAreaItemType, Small = 0, Medium = 1, Large = 2);

// One icon of a RewardsArea.
class RewardsAreaItem final : public Component {
 public:
  static void Describe(Description<RewardsAreaItem>& description);

  void Init(const ExchangeDataBase& shown);
  const ExchangeDataBase& GetRewardData() const { return reward; }

  Ref<GameObject> root;
  Ref<Animator> animator;
  RewardsAreaItemType type = RewardsAreaItemType::Small;

 private:
  Ref<Text> text;
  Ref<Image> icon;
  // Shows how long an unlimited item lasts. Disabled for other rewards.
  Ref<UI_TimeSpan> timeSpanUI;
  ExchangeDataBase reward;
};
