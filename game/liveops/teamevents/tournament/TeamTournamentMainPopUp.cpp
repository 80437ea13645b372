#include "game/liveops/teamevents/tournament/TeamTournamentMainPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/RankingList.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentRows.h"
#include "game/liveops/teamevents/tournament/TeamTournamentStartCheck.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/social/teams/TeamViews.h"

REGISTER(TeamTournamentMainPopUp);

namespace {

constexpr int kTeamPointsBelowStrip = 10;
constexpr float kSecondsToTheTop = 0.3f;

TeamTournamentController& Tournament() { return *TeamTournamentController::instance; }

}  // namespace

void TeamTournamentMainPopUp::Describe(Description<TeamTournamentMainPopUp>& type) {
  using Self = TeamTournamentMainPopUp;
  type.Base<EventPopup>()
      .Field("TeamsBlock", &Self::TeamsBlock)
      .Field("MembersBlock", &Self::MembersBlock)
      .Field("TeamIcon", &Self::TeamIcon)
      .Field("TeamNameText", &Self::TeamNameText)
      .Field("TeamRankText", &Self::TeamRankText)
      .Field("RewardAmountText", &Self::RewardAmountText)
      .Field("RewardAmountImg", &Self::RewardAmountImg)
      .Field("TrophyImg", &Self::TrophyImg)
      .Field("TrophyWithRank", &Self::TrophyWithRank)
      .Field("CommonTrophy", &Self::CommonTrophy)
      .Call("ClaimButtonClick", &Self::ClaimButtonClick)
      .Call("OnTab", &Self::OnTab)
      .Call("TestFinish", &Self::TestFinish)
      .Call("TestAdd1Score", &Self::TestAdd1Score)
      .Call("TestRemove1Score", &Self::TestRemove1Score);
}

Promise<> TeamTournamentMainPopUp::ListenTeamUsers(const std::string& teamId) {
  const Ref<LoadTeamUsersFromFirebase> loader = LoadTeamUsersFromFirebase::Instance;
  if (!loader) return Promise<>::Done();
  const auto loaded = Promise<>::OwnedBy(loader);
  loader->LoadUsersOfTeam(teamId, {Forever(), [loaded] { loaded.Resolve(); }});
  return loaded;
}

bool TeamTournamentMainPopUp::CheckIsUserJoinedInCurrentMonth(int64_t ticks) {
  return ticks == 0 || ServerTimeCheckController::CheckIsCurrentMonth(ticks);
}

void TeamTournamentMainPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  OpenPopup();
}

void TeamTournamentMainPopUp::OpenPopup() {
  if (Tournament().HasDataKey() && IsEventRunning()) CheckEventActivateDeActivate::SetIsOpenOnce(EventName);
  isSetUp = false;
  opening.Stop();
  opening = Run(LoadAndSetUp());
}

Routine TeamTournamentMainPopUp::LoadAndSetUp() {
  co_await TeamEventEntry::LoadPlayersAndTeams();
  // Without the rivals' points, the player's team could get a prize that another team has won.
  const bool areRivalsLoaded =
      APIHandler::IsLoadedUsersAndTeams() && (co_await TeamTournamentController::LoadMembersOfRivals()).value_or(false);
  if (!areRivalsLoaded || !TeamEventEntry::AreMatesLoaded() || InternetChecker::IsInternetOff()) {
    CloudErrors::ShowToast(CloudResult::Offline);
    co_return Close();
  }
  NewSetUp();
  TeamsBlock->ScrollToTop(kSecondsToTheTop);
}

void TeamTournamentMainPopUp::UpdateRivals() {
  newsToShow = 2;
  GameDelegates::onUpdateLeaderBoardUsers.RemoveAll(this);
  GameDelegates::onUpdateLeaderBoardUsers.AddWhileEnabled(this, [this] {
    if (isSetUp && !opening && !IsClosing()) opening = Run(ShowNewPoints());
  });
}

Routine TeamTournamentMainPopUp::ShowNewPoints() {
  const bool areRead = (co_await TeamTournamentController::LoadMembersOfRivals()).value_or(false);
  if (!areRead || isPaying || !Tournament().HasDataKey() || !Tournament().IsNewRecord()) co_return;
  if (--newsToShow == 0) GameDelegates::onUpdateLeaderBoardUsers.RemoveAll(this);
  NewSetUp();
}

void TeamTournamentMainPopUp::NewSetUp() {
  Tournament().SetABTestingData();
  Tournament().ActivateTeamTournament();
  if (!Tournament().teamTournamentUsersClass) return Close();
  isSetUp = true;
  TeamMemberRow::ShowMembers(*MembersBlock, Tournament().teamTournamentUsersClass->GetSortedParticipantUsers(),
                             TeamTournamentController::MinScoreToGetReward);
  SetTeamTournamentTeams();
  TeamRank = Tournament().GetTeamRank(TeamEventEntry::OwnTeamId()) + 1;
  SetTeamRanktrophy();
  if (!Tournament().IsNewRecord()) ShowFinished();
  const bool hasClaim = Tournament().HasClaimAvailable(TeamEventEntry::OwnId());
  for (RankingList* const list : {TeamsBlock.Get(), MembersBlock.Get()}) {
    hasClaim ? list->ClaimButtonShow("Claim") : list->ClaimButtonHide();
  }
  if (!hasClaim && !Tournament().IsNewRecord()) SoundMissed();
}

void TeamTournamentMainPopUp::SetTeamTournamentTeams() {
  const std::vector<TeamTournamentTeam> sorted = Tournament().teamTournamentUsersClass->GetSortedParticipantTeams();
  int firstWithoutReward = -1;
  for (int index = 0; index < int(sorted.size()); ++index) {
    const TeamTournamentTeam& team = sorted[index];
    TeamsBlock->Row(index).Get<TeamTournamentTeamDetail>()->SetData(team.Record(), index, team.Gain());
    if (firstWithoutReward < 0 && team.Gain() <= kTeamPointsBelowStrip) firstWithoutReward = index;
    if (team.TeamID != TeamEventEntry::OwnTeamId()) continue;
    TeamViews::ShowBadge(TeamIcon, team.TeamBadge);
    TeamViews::ShowText(TeamNameText, team.TeamName);
  }
  TeamsBlock->KeepRows(int(sorted.size()));
  TeamsBlock->SetNotGetingRewardStrip(firstWithoutReward);
}

void TeamTournamentMainPopUp::SetTeamRanktrophy() {
  const GenericRewardHolder* const reward = Tournament().TeamRewardOf(TeamRank - 1);
  const std::optional<ItemAmountPair> first = reward ? reward->Item(0) : std::nullopt;
  TrophyImg->SetSprite(first ? TrophyWithRank[std::min(TeamRank, int(TrophyWithRank.size())) - 1] : CommonTrophy);
  TrophyImg->Object().SetActive(true);
  RewardAmountImg->SetActive(first.has_value());
  RewardAmountText->SetText(first ? first->AmountDisplayString() : "----");
  TeamRankText->Object().SetActive(first.has_value());
  TeamRankText->SetTerm("tournament.place", TeamRank);
}

void TeamTournamentMainPopUp::ShowTab(bool isTeams) {
  TeamsBlock->Object().SetActive(isTeams);
  MembersBlock->Object().SetActive(!isTeams);
}

void TeamTournamentMainPopUp::ClaimButtonClick() {
  if (isPaying || IsClosing()) return;
  if (!Tournament().HasClaimAvailable(TeamEventEntry::OwnId()) || Tournament().Rewards().empty()) return ClosePopup();
  EventClaim::IfClockIsTrusted({this, &TeamTournamentMainPopUp::Claim});
}

void TeamTournamentMainPopUp::ClosePopup() {
  if (isPaying || IsClosing()) return;
  // If the phone has slept through the event's end, keep the prize and the record until the members are read again.
  if (!isSetUp || Tournament().IsNewRecord() || !TeamEventGroup::AreMembersRead(TeamPoints::Tournament)) return Close();
  if (Tournament().HasClaimAvailable(TeamEventEntry::OwnId()) && !Tournament().Rewards().empty())
    return EventClaim::ClaimOnClose(*this, {this, &TeamTournamentMainPopUp::Pay});
  Tournament().ClearDataKey();
  Close();
}

bool TeamTournamentMainPopUp::MayPay() {
  if (isPaying) return false;
  const bool hasClaim = Tournament().HasClaimAvailable(TeamEventEntry::OwnId());
  if (!hasClaim) Close();
  return hasClaim;
}

void TeamTournamentMainPopUp::Claim() {
  if (!MayPay()) return;
  const std::vector<ItemAmountPair> rewards = Tournament().Rewards();
  if (rewards.empty()) return;
  Tournament().ReportClaim();
  AddFirebaseEntryInTestDoc(rewards, Tournament().GetRank(TeamEventEntry::OwnId()));
  Pay();
}

void TeamTournamentMainPopUp::Pay() {
  if (!MayPay()) return;
  isPaying = true;
  const auto record = [] {
    Tournament().OnClaimed();
    Tournament().ClearDataKey();
  };
  TeamsBlock->ClaimButtonHide();
  EventClaim{AllEvents::Team_Tournament, Tournament().Rewards(), "TeamTournament Event Rewards"}.Pay(
      record, {this, [this] { Close(); }});
}

void TeamTournamentMainPopUp::OnClose() {
  opening.Stop();
  EventPopup::OnClose();
  if (TeamTournamentStartCheck::instance) TeamTournamentStartCheck::instance->UpdateButton();
}

void TeamTournamentMainPopUp::AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& data, int Rank) {
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameTeamTournaments, data,
      Concat("TeamTournaments :Rank", Rank, "_date_", GameUtilities::GetDataEntryDateString(), " "));
}

void TeamTournamentMainPopUp::TestFinish() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  Tournament().IsTestFinished = true;
  ClosePopup();
}

void TeamTournamentMainPopUp::TestAddScore(int points) {
  if (!DebugClass::IsDebuggablePlatform() || !Tournament().HasDataKey()) return;
  SPrefs::SetInt(DBKeys::TeamTournamentScore, SPrefs::GetInt(DBKeys::TeamTournamentScore) + points);
  UserManager::UpdatedUserIfRequire();
  NewSetUp();
}
