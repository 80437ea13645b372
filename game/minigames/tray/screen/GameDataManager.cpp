/*
 * Describes the data fields for prices and level rewards, and makes the first manager created the
 * shared one.
 */
#include "game/minigames/tray/screen/GameDataManager.h"

REGISTER(GameDataManager);

void ConfigDataSO::Describe(Description<ConfigDataSO>& type) {
  type.Field("BoosterPurchaseInCoin", &ConfigDataSO::BoosterPurchaseInCoin)
      .Field("SlotClearUsingCoin", &ConfigDataSO::SlotClearUsingCoin);
}

void GameDataManager::Describe(Description<GameDataManager>& type) {
  type.Field("dataSO", &GameDataManager::dataSO).Field("levelWinReward", &GameDataManager::levelWinReward);
}

void GameDataManager::OnCreated() {
  // A second manager leaves Instance alone, so callers keep the first one's prices.
  if (!Instance) Instance = this;
}
