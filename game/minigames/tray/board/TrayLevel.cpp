#include "game/minigames/tray/board/TrayLevel.h"

#include "engine/objects/Description.h"

void ConfigLevelGame::Describe(Description<ConfigLevelGame>& type) {
  type.Field("timeA", &ConfigLevelGame::timeA).Field("listScrore_Stars", &ConfigLevelGame::listScrore_Stars);
}

void TrayFloor::Describe(Description<TrayFloor>& type) {
  type.Field("offset", &TrayFloor::offset).Field("cells", &TrayFloor::cells);
}

void TrayLevel::Describe(Description<TrayLevel>& type) {
  type.Field("configLevelGame", &TrayLevel::configLevelGame)
      .Field("listItemDataOnMaps", &TrayLevel::listItemDataOnMaps)
      .Field("listTileMaps", &TrayLevel::listTileMaps);
}
