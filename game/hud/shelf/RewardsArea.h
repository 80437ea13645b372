#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/core/items/ExchangeDataBase.h"

class RewardsAreaItem;
class Template;

// Shows rewards as icons in one or two rows, the most valuable first. The icons burst out of the middle, and at the end
// fly to the main screen's counters. Nothing is granted here.
class RewardsArea final : public Component {
 public:
  using Rewards = std::vector<ExchangeDataBase>;

  static void Describe(Description<RewardsArea>& type);
  // Returns true for currencies and unlimited items.
  static bool IsPrimary(const ExchangeDataBase& reward);
  static int GetPriority(const ExchangeDataBase& reward);
  static void SortRewards(Rewards& rewards);
  static bool CanPlayTween(const ExchangeDataBase& reward);

  // Creates the icons. They are hidden until PlayStartAnimation.
  void Init(const Rewards& rewards, int reason);
  void PlayStartAnimation();
  void PlayEndAnimation();

  void OnEnabled() override;

 private:
  void CreateItems(const Template& icon, const Rewards& rewards, GameObject& parent);
  Routine Play();

  std::shared_ptr<const Template> smallItemTemplate;
  std::shared_ptr<const Template> mediumItemTemplate;
  std::shared_ptr<const Template> largeItemTemplate;
  Ref<GameObject> oneLayoutRoot;
  Ref<GameObject> twoLayoutSmallTopRoot;
  Ref<GameObject> twoLayoutSmallBottomRoot;
  Ref<GameObject> twoLayoutMediumTopRoot;
  Ref<GameObject> twoLayoutMediumBottomRoot;
  bool startAnimationOnEnable = true;
  Ref<GameObject> shineSound;
  std::vector<Ref<RewardsAreaItem>> items;
  int reasonId = 0;
};
