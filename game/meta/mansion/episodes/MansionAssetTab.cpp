/*
 * Registers the tab and links it to the episode list set in its template.
 */
#include "game/meta/mansion/episodes/MansionAssetTab.h"

#include "game/meta/mansion/episodes/EpisodesAvailableInGame.h"

REGISTER(MansionAssetTab);

void MansionAssetTab::Describe(Description<MansionAssetTab>& type) {
  type.Field("_EpisodesInGame", &MansionAssetTab::_EpisodesInGame);
}
