/*
 * Implements the ad rows of the task list. StartCheck combines the general conditions with the
 * row's own IsAllowed and passes the answer to SetShown. TaskWatchAds then switches a separate
 * group, while TaskWatchAdStar switches its own object and also announces the star when it pays.
 * TaskWatchAndWin has no part in this and merely closes the task list.
 */
#include "game/meta/quests/screens/TaskAdRows.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/meta/mansion/episodes/EpisodeGiftBoxDetail.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/ports/StarAdsPort.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(TaskWatchAds);
REGISTER(TaskWatchAdStar);
REGISTER(TaskWatchAndWin);

void RewardDetails::Describe(Description<RewardDetails>& type) { type.Field("Reward", &RewardDetails::Reward); }

void TaskAdRow::Describe(Description<TaskAdRow>& type) {
  type.Field("_RewardDetails", &TaskAdRow::_RewardDetails)
      .Field("WatchAdType", &TaskAdRow::WatchAdType)
      .Field("TaskButton", &TaskAdRow::TaskButton)
      .Field("CheckGiftBoxesProgress", &TaskAdRow::CheckGiftBoxesProgress)
      .Call("WatchAds", &TaskAdRow::WatchAds);
}

void TaskAdRow::StartCheck() {
  const bool isWanted = GameUtilities::IsRewardedVideoAdReady() && IsAllowed() &&
                        MyDB::GetIntData(DBKeys::Level) > DBKeys::adsVisibleAfterThisLevel;
  // Runs in both cases, because a row that was visible earlier must also disappear when its ad is
  // gone.
  SetShown(isWanted);
  // Asks for an ad whichever condition failed, even if one is ready and only the level is too low.
  if (!isWanted) return GameUtilities::LoadRewardedAd(WatchAdType);
  // Sibling indexes start at 0, so the last place is the count minus one. Hidden rows never get
  // here and keep their place.
  Object().SetSibling(Object().Parent()->ChildCount() - 1);
}

void TaskAdRow::SetInteraction(bool value) { TaskButton->SetEnabled(value); }

void TaskAdRow::WatchAds() { GameUtilities::WatchAdToGetReward(this, WatchAdType, {this, &TaskAdRow::OnStarted}); }

void TaskAdRow::OnStarted(bool started) {
  if (!started) return;
  GameUtilities::HideBannerAD();
  // The gift box field is optional, so rows without one skip this.
  if (CheckGiftBoxesProgress) CheckGiftBoxesProgress->BlockForAd();
}

void TaskAdRow::GiveAdWatchReward() {
  // The empty callback means that nothing waits for the reward to arrive, and the record below is
  // made straight away.
  SidePanelPopUp::MoveItemInScreen(_RewardDetails.Reward, {}, StarAdButtons::kRewardTitle);
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdType, _RewardDetails.Reward);
}

void TaskWatchAds::Describe(Description<TaskWatchAds>& type) {
  // Base brings in the fields and the call that TaskAdRow describes, so only the new field is
  // added here.
  type.Base<TaskAdRow>().Field("WatchAdParent", &TaskWatchAds::WatchAdParent);
}

void TaskWatchAds::SetShown(bool shown) {
  // The group may sit on another object than this row, so its object is switched along with the
  // group's own state.
  WatchAdParent->Object().SetActive(shown);
  WatchAdParent->SetShown(shown);
}

void TaskWatchAdStar::Describe(Description<TaskWatchAdStar>& type) {
  type.Base<TaskAdRow>()
      .Field("RemainnigButton", &TaskWatchAdStar::RemainnigButton)
      .Field("RemainnigButtonText", &TaskWatchAdStar::RemainnigButtonText)
      .Field("RemainnigButtonText_UI", &TaskWatchAdStar::RemainnigButtonText_UI);
}

void TaskWatchAdStar::OnEnabled() {
  buttons.Follow(TaskButton->Object(), RemainnigButton->Object(), {RemainnigButtonText, RemainnigButtonText_UI});
}

// Adds the star ads' own permission to the conditions in StartCheck. If it is refused, the row is
// hidden even with an ad ready.
bool TaskWatchAdStar::IsAllowed() const { return StarAdsPort::Get().CanShowAdButon(); }

void TaskWatchAdStar::SetShown(bool shown) { Object().SetActive(shown); }

void TaskWatchAdStar::GiveAdWatchReward() {
  // Announces the star ad first, as NoStarPopup does for its own reward.
  GameDelegates::RaiseOnStarWatchAd();
  // The base class still pays the reward and records the ad, so leaving this out would give the
  // player nothing. Naming the class keeps the virtual call from coming back here.
  TaskAdRow::GiveAdWatchReward();
}

void TaskWatchAndWin::Describe(Description<TaskWatchAndWin>& type) {
  type.Inject(&TaskWatchAndWin::popups).Field("Button", &TaskWatchAndWin::Button);
}

void TaskWatchAndWin::OnStart() { Button->OnClick.Add(this, &TaskWatchAndWin::Click); }

// Only hides the task list; no ad is started and no reward is given here.
void TaskWatchAndWin::Click() { popups->Hide<TasksPopup>(); }
