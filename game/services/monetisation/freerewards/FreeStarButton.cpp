/*
 * Offers a video for stars and hides itself while the offer doesn't hold. The start and the end of
 * the timer both lead to ShowIfOffered, which checks every condition afresh, so it needn't know
 * which event came.
 */
#include "game/services/monetisation/freerewards/FreeStarButton.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"

REGISTER(FreeStarButton);

void FreeStarButton::Describe(Description<FreeStarButton>& type) {
  type.Field("Reward", &FreeStarButton::Reward).Call("WatchAds", &FreeStarButton::WatchAds);
}

void FreeStarButton::OnStart() {
  GameDelegates::onStarWatchAdTimerStart.Add(this, &FreeStarButton::ShowIfOffered);
  // This event can bring the button back after it has hidden itself.
  GameDelegates::onStarWatchAdTimerOver.Add(this, &FreeStarButton::ShowIfOffered);
  ShowIfOffered();
}

void FreeStarButton::ShowIfOffered() {
  Object().SetActive(AddStarManager::AreAdsOffered() && !AddStarManager::IsCoolingDown() &&
                     SPrefs::GetInt(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel);
}

void FreeStarButton::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdTypes::FreeStar); }

// Must name the same items that GiveAdWatchReward pays, so both use Reward.
std::vector<ItemAmountPair> FreeStarButton::VideoGift() const { return Reward; }

void FreeStarButton::GiveAdWatchReward() {
  SidePanelPopUp::MoveItemInScreen(Reward, {}, "Watch Ad Rewards");
  GameDelegates::RaiseOnStarWatchAd();
}
