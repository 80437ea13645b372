/*
 * Registers the reward list as a field and both purchase outcomes as functions that can be called
 * by name.
 */
#include "game/hud/shelf/RewardGiver.h"

#include "engine/objects/Description.h"

REGISTER(RewardGiver);

void RewardGiver::Describe(Description<RewardGiver>& type) {
  type.Field("totalRewards", &RewardGiver::totalRewards)
      .Call("SuccessPurchase", &RewardGiver::SuccessPurchase)
      .Call("FailPurchase", &RewardGiver::FailPurchase);
}
