#include "game/minigames/tray/popups/AdOfferingPanel.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/minigames/shared/TileGames.h"

void AdOfferingPanel::Describe(Description<AdOfferingPanel>& type) {
  type.Field("adButton", &AdOfferingPanel::adButton).Call("TouchWatchAds", &AdOfferingPanel::TouchWatchAds);
}

void AdOfferingPanel::PrepareAd() {
  adButton->SetActive(GameUtilities::HasAdProvider());
  if (adButton->IsActive()) GameUtilities::LoadRewardedAd(kind);
}

void AdOfferingPanel::TouchWatchAds() { TileGames::OfferAd(*this); }

void AdOfferingPanel::WatchAds() { TileGames::RequestAd(this, kind); }
