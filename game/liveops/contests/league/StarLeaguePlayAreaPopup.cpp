#include "game/liveops/contests/league/StarLeaguePlayAreaPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/RankingList.h"
#include "game/liveops/common/RankingRow.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/league/StarLeagueEventStartCheck.h"
#include "game/liveops/contests/league/StarLeagueInfoPopup.h"
#include "game/liveops/contests/league/StarLeagueLbUserDetails.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(StarLeaguePlayAreaPopup);

namespace {

StarLeagueController& League() { return *StarLeagueController::instance; }

int OwnLeaguePlace() { return League().GetRank(GlobalVariable::GuestID) + 1; }

const GenericRewardHolder* OwnReward() { return League().RewardOf(*League().keyLeagueUsersClass->Player()); }

void RefreshLeagueButton() {
  if (StarLeagueEventStartCheck::instance) StarLeagueEventStartCheck::instance->SetRankOnLevelScreen();
}

}  // namespace

void StarLeaguePlayAreaPopup::Describe(Description<StarLeaguePlayAreaPopup>& type) {
  using Self = StarLeaguePlayAreaPopup;
  type.Base<EventPopup>()
      .Field("ranking", &Self::ranking)
      .Field("podium", &Self::podium)
      .Field("YourRankText", &Self::YourRankText)
      .Field("rewardParent", &Self::rewardParent)
      .Field("topQuote", &Self::topQuote)
      .Call("ClaimButtonClick", &Self::ClaimButtonClick)
      .Call("ShowReward", &Self::ShowReward)
      .Call("TestAddScore", &Self::TestAddScore)
      .Call("TestFinish", &Self::TestFinish);
}

void StarLeaguePlayAreaPopup::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  OpenPopup();
}

void StarLeaguePlayAreaPopup::OpenPopup() {
  // The next league has begun while this window was open, and the old group was deleted. Show the invitation, because
  // players who join there get a start gift.
  if (std::exchange(hasShownGroup, true) && !League().HasDataKey()) {
    Close();
    return void(PopupManager->Show<StarLeagueInfoPopup>());
  }
  NewSetUp();
  // Mark the running league as seen, but not if the window shows the last league's result. Otherwise the player would
  // never be invited to the running one.
  if (League().GetIsNewRecord()) CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  ranking->ScrollToTop();
}

void StarLeaguePlayAreaPopup::NewSetUp() {
  League().ActivateKeyLeague();
  SetKeyLeagueUsers();
  SetUsersRank();
  topQuote->SetActive(!League().GetIsNewRecord());
  const bool hasWon = League().eventState() == OnlineEventState::Win;
  hasWon ? ranking->ClaimButtonShow("Claim") : ranking->ClaimButtonHide();
  if (League().GetIsNewRecord()) return;
  ShowFinished();
  if (!hasWon) SoundMissed();
}

void StarLeaguePlayAreaPopup::UpdateRivals() {
  // If the next league has begun in the meantime, the old group is deleted. OpenPopup then shows the invitation.
  if (!League().HasDataKey()) return;
  SetKeyLeagueUsers();
  SetUsersRank();
}

void StarLeaguePlayAreaPopup::SetKeyLeagueUsers() {
  League().UpdateStarLeagueUsers();
  const std::vector<KeyLeagueUser> sorted = League().GetSortedParticipantDatas();
  int firstWithoutReward = -1;
  for (int index = 0; index < int(sorted.size()); ++index) {
    const KeyLeagueUser& user = sorted[index];
    ranking->Row(index).GetFirstBelow<StarLeagueLbUserDetails>()->SetData(user, index);
    if (index < int(podium.size())) podium[index]->Show(user.ToUser(), index, user.Gain(), user.IsPlayer());
    if (firstWithoutReward < 0 && user.Gain() < StarLeagueController::MinUserScoreForReward) firstWithoutReward = index;
  }
  ranking->SetNotGetingRewardStrip(firstWithoutReward);
}

void StarLeaguePlayAreaPopup::SetUsersRank() {
  YourRankText->SetTerm("contest.yourPlace", OwnLeaguePlace());
  rewardParent->SetRank(OwnLeaguePlace(), OwnReward());
  RefreshLeagueButton();
}

void StarLeaguePlayAreaPopup::ShowReward() {
  const char* const noReward = League().GetIsNewRecord() ? "league.hint3" : "Better Luck Next Time";
  if (!OwnReward()) return ToastMessageController::Show(noReward);
  rewardParent->ShowGiftDetailsClick();
}

void StarLeaguePlayAreaPopup::TestAddScore(int stars) {
  if (!DebugClass::IsDebuggablePlatform() || !League().HasDataKey()) return;
  SPrefs::SetInt(DBKeys::StarLeagueScore, std::max(SPrefs::GetInt(DBKeys::StarLeagueScore) + stars, 0));
  UserManager::UpdatedUserIfRequire();
  NewSetUp();
}

void StarLeaguePlayAreaPopup::TestFinish() {
  constexpr int kDaysBack = 8;
  if (!DebugClass::IsDebuggablePlatform() || !League().HasDataKey()) return;
  // Move the group to last week. Its league is then over.
  League().keyLeagueUsersClass->StartDate = GameUtilities::Now().AddDays(-kDaysBack).Ticks();
  League().SaveDataKey();
  NewSetUp();
}

void StarLeaguePlayAreaPopup::ClosePopup() {
  if (isPaying || IsClosing()) return;
  const OnlineEventState state = League().eventState();
  if (state == OnlineEventState::Win) return EventClaim::ClaimOnClose(*this, {this, &StarLeaguePlayAreaPopup::Claim});
  Close();
  if (state != OnlineEventState::Loss) return;
  League().ClearDataKey();
  StarLeagueEventStartCheck::DeleteOpenOnce();
  RefreshLeagueButton();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Star_League);
}

void StarLeaguePlayAreaPopup::Claim() {
  const int rank = OwnLeaguePlace() - 1;
  const EventClaim claim{AllEvents::Star_League, League().RewardOf(rank + 1)->ItemCollection(),
                         "Star League Event Rewards!"};
  StarLeagueController::CollectTargetEvent(rank, claim.rewards);
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameStarLeague, claim.rewards,
      Concat("StarLeague- :Rank_", rank, "_date", GameUtilities::GetDataEntryDateString(), " "));
  isPaying = true;
  ranking->ClaimButtonHide();
  const auto leave = [this] {
    isPaying = false;
    ClosePopup();
  };
  claim.Pay([] { League().OnClaimed(); }, {this, leave});
}
