/*
 * Pays a fixed gift for a video and holds back balance updates until the reward animation is over.
 * GiveAdWatchReward sets the shared IgnoreUpdate flag and starts the animation with a callback,
 * which runs OnCollected, clears the flag and refreshes the balances.
 */
#include "game/services/monetisation/freerewards/WatchAdButton.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"

REGISTER(WatchAdButton);

void WatchAdButton::Describe(Description<WatchAdButton>& type) {
  type.Field("Reward", &WatchAdButton::Reward)
      .Field("WatchAdType", &WatchAdButton::WatchAdType)
      .Field("_UnlockatLevel", &WatchAdButton::_UnlockatLevel)
      .Field("MatchScene", &WatchAdButton::MatchScene)
      .Field("completeAction", &WatchAdButton::completeAction)
      .Call("WatchAds", &WatchAdButton::WatchAds);
}

// The level must be strictly greater: with the default of 10, the button is unlocked from level
// 11.
bool WatchAdButton::IsUnlocked() const { return SPrefs::GetInt(DBKeys::Level) > _UnlockatLevel; }

void WatchAdButton::OnStart() {
  if (!IsUnlocked() || !GameUtilities::HasAdProvider()) Object().SetActive(false);
}

void WatchAdButton::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdType); }

std::vector<ItemAmountPair> WatchAdButton::VideoGift() const { return Reward; }

void WatchAdButton::GiveAdWatchReward() {
  DataStoreManager::IgnoreUpdate = true;
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdType, Reward);
  SidePanelPopUp::SetDataForAnimation(false, false, false, false, false, false, false, nullptr);
  // Must run even if this button is gone by then. Otherwise the balances on the screen would no longer be updated.
  const auto collected = [own = Callback<>(this, &WatchAdButton::OnCollected)] {
    // Only this call is bound to the button. The two lines below it use no member, so they work
    // without it.
    own();
    DataStoreManager::IgnoreUpdate = false;
    DataStoreManager::InvokeScoreType();
  };
  // Forever() takes the place of `this`, so the callback isn't tied to the button's lifetime.
  SidePanelPopUp::MoveItemInScreen(Reward, {Forever(), collected}, RewardTitle);
}

void WatchAdButton::OnCollected() {
  if (Scenes::Active().Name() == MatchScene && Object().Parent()) Object().Parent()->SetActive(false);
  completeAction.Raise();
}
