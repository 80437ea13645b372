#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/services/monetisation/shows/CommonRewardPop.h"
#include "game/shell/helpers/ItemAmountPair.h"

class GameObject;
class Template;

// Shows rewards in a bubble beside an object, for two seconds. There is only one bubble at a time. Field:
// CommonRewardPopTemplate.
class RewardPopController final : public Component {
 public:
  static inline Ref<RewardPopController> instance;

  static void Describe(Description<RewardPopController>& type);

  void ViewRewardsInfo(const std::vector<ItemAmountPair>& rewardList, GameObject& pos,
                       CommonRewardPop::SetAnchor setAnchor);

  void OnCreated() override { instance = this; }

  Ref<CommonRewardPop> cloneView;

 private:
  static constexpr float kDistance = 65;

  std::shared_ptr<const Template> CommonRewardPopTemplate;
};
