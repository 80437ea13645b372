#include "game/minigames/tray/board/TrayLevel.h"

#include "engine/objects/Description.h"

void ConfigLevelGame::Describe(Description<ConfigLevelGame>& type) {
  type.Field("timeA", &ConfigLevelGame::timeA)
      .Field("listScrore_Stars", &ConfigLevelGame::listScrore_Stars)
      .Field("listRewards_CoinValue", &ConfigLevelGame::listRewards_CoinValue)
      .Field("listXReward_Value", &ConfigLevelGame::listXReward_Value)
      .Field("listXReward_Percent", &ConfigLevelGame::listXReward_Percent);
}

void TrayFloor::Describe(Description<TrayFloor>& type) {
  type.Field("offset", &TrayFloor::offset).Field("cells", &TrayFloor::cells);
}

void TrayLevel::Describe(Description<TrayLevel>& type) {
  type.Field("configLevelGame", &TrayLevel::configLevelGame)
      .Field("listItemDataOnMaps", &TrayLevel::listItemDataOnMaps)
      .Field("listTileMaps", &TrayLevel::listTileMaps);
}
