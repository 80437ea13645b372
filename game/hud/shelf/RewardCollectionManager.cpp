/*
 * Binds the three static callbacks to an instance in OnEnabled, so the static functions have no
 * manager behind them before that.
 */
#include "game/hud/shelf/RewardCollectionManager.h"

#include "engine/objects/Description.h"

REGISTER(RewardCollectionManager);

void RewardCollectionManager::OnEnabled() {
  SingleRewardObj = {this, &RewardCollectionManager::CollectReward_SingleReward};
  MultipleRewardCartObj = {this, &RewardCollectionManager::CollectReward_CartAnimation};
  MultipleRewardRibbonScreenObj = {this, &RewardCollectionManager::CollectReward_RibbonScreen};
}
