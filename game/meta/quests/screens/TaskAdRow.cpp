/*
 * Holds the part that all rows with a rewarded ad share. StartCheck decides whether the row
 * appears, and the derived class says through SetShown how. A press goes to WatchAds, which
 * reports back to OnStarted, and the reward is paid separately in GiveAdWatchReward.
 */
#include "game/meta/quests/screens/TaskAdRow.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/store/MyDB.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/quests/screens/StarAdButtons.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"

void RewardDetails::Describe(Description<RewardDetails>& type) { type.Field("Reward", &RewardDetails::Reward); }

void TaskAdRow::Describe(Description<TaskAdRow>& type) {
  type.Field("_RewardDetails", &TaskAdRow::_RewardDetails)
      .Field("WatchAdType", &TaskAdRow::WatchAdType)
      .Field("TaskButton", &TaskAdRow::TaskButton)
      .Field("CheckGiftBoxesProgress", &TaskAdRow::CheckGiftBoxesProgress)
      .Call("WatchAds", &TaskAdRow::WatchAds);
}

void TaskAdRow::StartCheck() {
  // All three conditions must hold. The level must be above the limit: with a limit of 5, the row
  // first appears at level 6.
  const bool isWanted = GameUtilities::IsRewardedVideoAdReady() && IsAllowed() &&
                        MyDB::GetIntData(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel;
  SetShown(isWanted);
  if (!isWanted) return GameUtilities::LoadRewardedAd(WatchAdType);
  // Moves the row to the end of the list. Among four children, that is index 3.
  Object().SetSibling(Object().Parent()->ChildCount() - 1);
}

void TaskAdRow::SetInteraction(bool value) { TaskButton->SetEnabled(value); }

void TaskAdRow::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdType, {this, &TaskAdRow::OnStarted}); }

void TaskAdRow::OnStarted(bool started) {
  // If no ad has started, the banner and the gift boxes stay as they are.
  if (!started) return;
  GameUtilities::HideBannerAD();
  if (CheckGiftBoxesProgress) CheckGiftBoxesProgress->BlockForAd();
}

std::vector<ItemAmountPair> TaskAdRow::VideoGift() const { return _RewardDetails.Reward; }

void TaskAdRow::GiveAdWatchReward() {
  SidePanelPopUp::MoveItemInScreen(_RewardDetails.Reward, {}, StarAdButtons::kRewardTitle);
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdType, _RewardDetails.Reward);
}
