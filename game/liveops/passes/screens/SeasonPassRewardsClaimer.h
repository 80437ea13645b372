#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Rect;
class RewardsPositionGetter;
class SeasonPassInfoPopUpReward;

// An item that floats up from its slot. Afterwards it is deactivated, and can be used again.
class SeasonPassRewardClaimObject final : public Component {
 public:
  static void Describe(Description<SeasonPassRewardClaimObject>& type);

  void OnPlayRewardClaimAnimation(const ItemAmountPair& pair, Vec3 position, float delay);

 private:
  Ref<SeasonPassInfoPopUpReward> views;
  // How far the item rises, in world units.
  float hightChangeForAnimation = 1;
  float hightChangeTime = 1;
};

// Lets claimed items float up one after another. This is only an animation and pays nothing. The objects are used again
// and never destroyed.
class SeasonPassRewardsClaimer final : public Component {
 public:
  static void Describe(Description<SeasonPassRewardsClaimer>& type);

  void OnPlayClaimAnimation(const std::vector<ItemAmountPair>& rewards, const Rect& target);

  void OnEnabled() override;

 private:
  SeasonPassRewardClaimObject& GetUnUsedSeasonPassRewardClaimObject();
  SeasonPassRewardClaimObject& Generate();

  Ref<RewardsPositionGetter> rewardsPositionGetter;
  TemplatePtr rewardClaimObjectTemplate;
  int defaultGenerationCount = 3;
  float delayBetweenTwoObjects = 0.5f;
  std::vector<Ref<SeasonPassRewardClaimObject>> generatedRewardClaimObjects;
};
