/*
 * Keeps a list of reward kinds with their pictures and finds the one for a given reward.
 */
#include "game/hud/shelf/RewardsSpriteDatas.h"

#include "engine/draw/Sprite.h"
#include "engine/files/Assets.h"
#include "engine/objects/Description.h"

void RewardDatasWithSprite::Describe(Description<RewardDatasWithSprite>& type) {
  type.Field("RewardType", &RewardDatasWithSprite::RewardType).Field("RewardImg", &RewardDatasWithSprite::RewardImg);
}

void RewardsSpriteDatas::Describe(Description<RewardsSpriteDatas>& type) {
  type.Field("AllRewards", &RewardsSpriteDatas::AllRewards);
}

SpritePtr RewardsSpriteDatas::GetRewardSprite(const RewardDataType& reward) const {
  for (const RewardDatasWithSprite& entry : AllRewards) {
    // Only rewardType is compared and the first match wins, so a second entry of the same kind has
    // no effect.
    if (entry.RewardType.rewardType == reward.rewardType) return entry.RewardImg;
  }
  return nullptr;
}
