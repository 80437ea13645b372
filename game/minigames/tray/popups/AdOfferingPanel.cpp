#include "game/minigames/tray/popups/AdOfferingPanel.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/minigames/shared/TileGames.h"
#include "game/shell/helpers/DoubleTap.h"

void AdOfferingPanel::Describe(Description<AdOfferingPanel>& type) {
  type.Field("adButton", &AdOfferingPanel::adButton).Call("TouchWatchAds", &AdOfferingPanel::TouchWatchAds);
}

void AdOfferingPanel::PrepareAd() {
  adButton->SetActive(GameUtilities::HasAdProvider());
  if (adButton->IsActive()) GameUtilities::LoadRewardedAd(kind);
}

void AdOfferingPanel::IgnoreEarlyTaps() {
  Group& group = Object().GetOrAdd<Group>();
  group.SetInteractable(false);
  Tween::After(this, DoubleTap::kSeconds, [&group] { group.SetInteractable(true); }).SetUnscaled();
}

void AdOfferingPanel::TouchWatchAds() { TileGames::OfferAd(*this); }

void AdOfferingPanel::WatchAds() { TileGames::RequestAd(this, kind); }
