#include "game/liveops/teamevents/treasure/TeamTreasureMainPopUp.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/RankingList.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureEventStartCheck.h"
#include "game/liveops/teamevents/treasure/TeamTreasureViews.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/OwnTeam.h"
#include "game/social/teams/TeamViews.h"

REGISTER(TeamTreasureMainPopUp);

namespace {

constexpr float kMinVisibleFill = 0.05f;
constexpr float kFillSeconds = 0.5f;
constexpr float kListSeconds = 0.5f;
constexpr int kTestPoints = 50;

TeamTreasureController& Treasure() { return *TeamTreasureController::Instance; }

}  // namespace

void TeamTreasureMainPopUp::Describe(Description<TeamTreasureMainPopUp>& type) {
  using Self = TeamTreasureMainPopUp;
  type.Base<EventPopup>()
      .Field("TeamIcon", &Self::TeamIcon)
      .Field("TeamNameText", &Self::TeamNameText)
      .Field("TeamTrmScoreText", &Self::TeamTrmScoreText)
      .Field("RewardFiller", &Self::RewardFiller)
      .Field("teamTreasureGiftBoxesAr", &Self::teamTreasureGiftBoxesAr)
      .Field("EndFillerObject", &Self::EndFillerObject)
      .Field("FillerObject", &Self::FillerObject)
      .Field("members", &Self::members)
      .Call("OpenBox", &Self::OpenBox)
      .Call("ClosePopup", &Self::ClosePopup)
      .Call("TestAdd10Score", &Self::TestAdd10Score);
}

void TeamTreasureMainPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  OpenPopup();
}

void TeamTreasureMainPopUp::OpenPopup() {
  Treasure().SetABTestingData();
  if (IsEventRunning()) CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  isSetUp = false;
  opening.Stop();
  opening = Run(LoadAndSetUp());
}

Routine TeamTreasureMainPopUp::LoadAndSetUp() {
  co_await TeamEventEntry::LoadPlayersAndTeams();
  const bool isOver = Treasure().HasDataKey() && !Treasure().IsNewRecord();
  // Closing this screen after the event's end pays the prizes and deletes the record. So first all team mates must be
  // loaded, whose points may bring another chest.
  const bool areRead = !isOver || (co_await TeamEventGroup::ReadMembers(TeamPoints::Treasure)).value_or(false);
  if (!areRead || (isOver && !TeamEventEntry::AreMatesLoaded())) {
    ToastMessageController::Show("Please Check Your Internet Connection!");
    co_return Close();
  }
  if (!SetTeam()) co_return Close();
  NewSetUp();
  members->ScrollToTop(kListSeconds);
}

void TeamTreasureMainPopUp::UpdateRivals() {
  newsToShow = 2;
  GameDelegates::onUpdateLeaderBoardUsers.RemoveAll(this);
  GameDelegates::onUpdateLeaderBoardUsers.AddWhileEnabled(this, [this] {
    if (isSetUp && !opening && !IsClosing()) opening = Run(ShowNewPoints());
  });
}

Routine TeamTreasureMainPopUp::ShowNewPoints() {
  const bool areRead = (co_await TeamEventGroup::ReadMembers(TeamPoints::Treasure)).value_or(false);
  if (!areRead || isPaying || !Treasure().HasDataKey() || !Treasure().IsNewRecord()) co_return;
  if (--newsToShow == 0) GameDelegates::onUpdateLeaderBoardUsers.RemoveAll(this);
  NewSetUp();
}

bool TeamTreasureMainPopUp::SetTeam() {
  if (!OwnTeam::IsKnownElseSay()) return false;
  if (!TeamEventEntry::HasTeam()) {
    ToastMessageController::Show("Please join the team!");
    return false;
  }
  const TeamPtr team = OwnTeam::Find();
  TeamViews::ShowBadge(TeamIcon, team->TeamIcon);
  TeamViews::ShowText(TeamNameText, team->TeamName);
  const bool isOver = Treasure().HasDataKey() && !Treasure().IsNewRecord();
  if (isOver || TeamTreasureEventStartCheck::CanPlayEvent()) return true;
  ToastMessageController::Show(
      Terms::Get(TeamTreasureController::kTooSmall, {TeamTreasureController::memberRequirement}), false);
  return false;
}

void TeamTreasureMainPopUp::NewSetUp() {
  Treasure().ActivateTeamTreasure();
  // The player may have been removed from the team while the screen was open.
  if (!Treasure().teamTreasureUsersClass) return Close();
  SetRewardBoxes();
  isSetUp = true;
  TeamMemberRow::ShowMembers(*members, Treasure().teamTreasureUsersClass->GetSortedParticipantDatas(),
                             Treasure().minRequiredLevelForGettingReward);
  if (Treasure().IsNewRecord()) return;
  ShowFinished();
  if (!Treasure().CanCollectReward()) SoundMissed();
}

void TeamTreasureMainPopUp::SetRewardBoxes() {
  const std::vector<TeamTreasureChest>& chests = Treasure().chests;
  const int score = Treasure().GetTeamScore();
  TeamTrmScoreText->SetText(Concat(KovrinExtensionsMethods::ToFormat(score), "/",
                                   KovrinExtensionsMethods::ToFormat(chests.back().GoalScore)));
  Tween::KillAll(RewardFiller);
  Tween::Fill(RewardFiller, FillOf(score), kFillSeconds).SetEase(Ease::Linear).SetUnscaled();

  const bool mayOpen = Treasure().CanUserClaimReward(TeamEventEntry::OwnId());
  bool areAllOpen = true;
  for (int chest = 0; chest < int(chests.size()); ++chest) {
    const bool isClaimed = Treasure().IsClaimed(chest);
    const bool isUnlocked = isClaimed || (mayOpen && score >= chests[chest].GoalScore);
    teamTreasureGiftBoxesAr[chest]->Show(chests[chest].GoalScore, isUnlocked, isClaimed);
    areAllOpen &= isClaimed;
  }
  EndFillerObject->SetActive(areAllOpen);
  FillerObject->SetActive(!areAllOpen);
}

float TeamTreasureMainPopUp::FillOf(int teamScore) const {
  if (teamScore <= 0) return 0;
  const std::vector<TeamTreasureChest>& chests = Treasure().chests;
  const float share = float(teamScore) / float(chests.back().GoalScore);
  float least = kMinVisibleFill;
  for (size_t chest = 0; chest < chests.size(); ++chest) {
    const float place = teamTreasureGiftBoxesAr[chest]->FillerAmount;
    if (chests[chest].GoalScore > teamScore) return std::clamp(share, least, place);
    least = place;
  }
  return 1;
}

void TeamTreasureMainPopUp::OpenBox(int boxNumber) {
  if (isPaying || IsClosing()) return;
  const int chest = boxNumber - 1;
  const TeamTreasureGiftBox& box = *teamTreasureGiftBoxesAr[chest];
  if (box.isClaimed) return;
  if (box.isUnlocked) return EventClaim::IfClockIsTrusted({this, [this, chest] { PayChest(chest); }});
  if (Treasure().GetTeamScore() < Treasure().chests[chest].GoalScore)
    return EventClaim::ShowBubble(Treasure().chests[chest].ContainsRewards.items, box.Box());
  ToastMessageController::Show(
      Terms::Get("Alteast gether {0} star to collect reward", {Treasure().minRequiredLevelForGettingReward}), false);
}

void TeamTreasureMainPopUp::PayChest(int chest) {
  if (isPaying) return;
  // The chest can't be opened any more if the next round has begun while the screen was open.
  if (std::ranges::count(Treasure().WaitingChests(), chest) == 0) return NewSetUp();
  isPaying = true;
  const EventClaim claim{AllEvents::Team_Treasure, Treasure().chests[chest].ContainsRewards.items,
                         "Team Treasure Rewards!"};
  TeamTreasureController::CollectTargetEvent(chest, claim.rewards);
  const auto showOpen = [this, chest] {
    isPaying = false;
    NewSetUp();
    teamTreasureGiftBoxesAr[chest]->PlayOpening();
  };
  claim.Pay([chest] { Treasure().OnClaimed(chest); }, {this, showOpen});
}

void TeamTreasureMainPopUp::ClosePopup() {
  if (isPaying || IsClosing()) return;
  // If the phone has slept through the event's end, keep the prizes and the record until the members are read again.
  if (!isSetUp || !TeamEventGroup::AreMembersRead(TeamPoints::Treasure)) return Close();
  if (Treasure().CanCollectReward())
    return EventClaim::ClaimOnClose(*this, {this, &TeamTreasureMainPopUp::PayAllAndClose});
  if (!Treasure().IsNewRecord()) Treasure().ClearDataKey();
  Close();
}

void TeamTreasureMainPopUp::PayAllAndClose() {
  if (std::exchange(isPaying, true)) return;
  const bool isOver = !Treasure().IsNewRecord();
  const std::vector<int> rewardClaimIndex = Treasure().WaitingChests();
  const int rank = Treasure().GetRank(TeamEventEntry::OwnId());
  EventClaim claim{AllEvents::Team_Treasure, {}, "TeamTreasure Event Rewards"};
  for (const int chest : rewardClaimIndex) {
    const std::vector<ItemAmountPair>& items = Treasure().chests[chest].ContainsRewards.items;
    EventReset::Add(claim.rewards, items);
    TeamTreasureController::CollectTargetEvent(chest, items);
  }
  const std::optional<ItemAmountPair> prize = Treasure().WaitingRankReward();
  if (prize) {
    TeamTreasureController::EventCompleteUserRank(rank, *prize);
    EventReset::Add(claim.rewards, {*prize});
  }
  AddFirebaseEntryInTestDoc(claim.rewards, isOver ? rank : rank + 1);
  const auto record = [&] {
    for (const int chest : rewardClaimIndex) Treasure().OnClaimed(chest);
    if (!isOver) return;
    if (prize) Treasure().NoteGiven(TeamTreasureController::kPrizeOfPlace, {*prize});
    Treasure().ClearDataKey();
  };
  claim.Pay(record, {this, [this] { Close(); }});
}

void TeamTreasureMainPopUp::OnClose() {
  opening.Stop();
  EventPopup::OnClose();
  if (TeamTreasureEventStartCheck::instance) TeamTreasureEventStartCheck::instance->UpdateButton();
}

void TeamTreasureMainPopUp::AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int Rank) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameTeamTreaasure, data,
      Concat("TeamTreaasure : Rank", Rank, "_date_", GameUtilities::GetDataEntryDateString()));
}

void TeamTreasureMainPopUp::TestAdd10Score() {
  if (!DebugClass::IsDebuggablePlatform() || !Treasure().HasDataKey()) return;
  if (Treasure().GetTeamScore() < Treasure().chests.back().GoalScore) {
    SPrefs::SetInt(DBKeys::TeamTreasureScore, SPrefs::GetInt(DBKeys::TeamTreasureScore) + kTestPoints);
  }
  UserManager::UpdatedUserIfRequire();
  NewSetUp();
}
