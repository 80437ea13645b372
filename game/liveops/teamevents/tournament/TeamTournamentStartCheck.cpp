#include "game/liveops/teamevents/tournament/TeamTournamentStartCheck.h"

#include "engine/motion/Tween.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/tournament/TeamTournamentInfoPopUp.h"
#include "game/liveops/teamevents/tournament/TeamTournamentMainPopUp.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/OwnTeam.h"

REGISTER(TeamTournamentStartCheck);

void TeamTournamentStartCheck::OnCreated() {
  instance = this;
  ContestStartCheck::OnCreated();
  // Points count as soon as the player joins a team. If the player returns to a team, the event's record must come back
  // at once. Otherwise there is no prize if the event ends before the next visit to the main screen.
  GameDelegates::onUserTeamDataChaged.Add(this, [this] {
    UpdateButton();
    if (PlaysWithoutRecord()) RunAlways(LoadMatesAndUpdate());
  });
  // The player has left the team or was removed from it. If the event is over and its prize waits, pay it. Otherwise
  // the button would disappear, and the prize would be paid only after the next level.
  AllUsersListener::onRemoveCurrentTeam.Add(this, [this] {
    // Wait a frame. By then the player's record no longer names the team.
    if (!IsRunning()) Tween::After(this, 0, &TeamTournamentStartCheck::StartThisEvent);
  });
}

void TeamTournamentStartCheck::OnPause(bool paused) {
  // Wait a frame. By then the event's timer knows whether the event still runs.
  if (!paused) Tween::After(this, 0, &TeamTournamentStartCheck::StartThisEvent);
}

bool TeamTournamentStartCheck::CanPlayEvent() {
  return TeamEventEntry::HasTeamOf(TeamTournamentController::RequiredMembers);
}

bool TeamTournamentStartCheck::HasClaimAvailable(std::string_view userId) {
  TeamTournamentController& tournament = *TeamTournamentController::instance;
  return GameUtilities::IsLoggedIn() && tournament.UpdateOwnTeam() && tournament.HasPrizePlace(userId, 1);
}

bool TeamTournamentStartCheck::IsEventAvailable() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(DBKeys::TeamTournamentEvent);
}

void TeamTournamentStartCheck::StartThisEvent() {
  ContestStartCheck::StartThisEvent();
  const TeamTournamentController& tournament = *TeamTournamentController::instance;
  // `teamTournamentUsersClass` is empty if the player has left the team of the stored record. LoadMatesAndUpdate then
  // loads the former mates, so that the prize can be paid.
  const bool plays = tournament.teamTournamentUsersClass && tournament.IsNewRecord();
  if ((SPrefs::HasKey(DBKeys::TeamTournamentDataKey) && !plays) || PlaysWithoutRecord())
    RunAlways(LoadMatesAndUpdate());
}

bool TeamTournamentStartCheck::PlaysWithoutRecord() const {
  return IsRunning() && TeamEventGroup::PlaysWithoutRecord(TeamPoints::Tournament);
}

// The team mates may have won a prize since the player last looked. Loads them, so that the button shows it.
Routine TeamTournamentStartCheck::LoadMatesAndUpdate() {
  co_await TeamEventGroup::LoadMembers(TeamPoints::Tournament);
  if (!TeamEventEntry::AreMatesLoaded()) co_return;
  TeamTournamentController& tournament = *TeamTournamentController::instance;
  // Without the rivals' points, the player's team could get a prize that another team has won.
  constexpr double kSecondsBetweenTries = 5;
  while (!(co_await TeamTournamentController::LoadMembersOfRivals()).value_or(true))
    co_await UnscaledSeconds(kSecondsBetweenTries);
  tournament.DataLoaded(true);
  // Last week's record stays until the player claims the prize. But if the player has already won points in the new
  // round, the prize is paid now, because the new round needs a record.
  const bool playsOn = TeamPoints::Tournament.Own(TeamPoints::OwnTeam(), GameUtilities::Now().Ticks()) > 0;
  if (IsRunning() && !tournament.IsNewRecord() && (playsOn || !IsClaimAvailable()))
    EventReset::PayAndRestart(AllEvents::Team_Tournament, [&] { tournament.ClearDataKey(); });
  if (PlaysWithoutRecord() && CanPlayEvent()) tournament.ActivateTeamTournament();
  UpdateButton();
}

void TeamTournamentStartCheck::InitEventUIButton() {
  TeamTournamentController& tournament = *TeamTournamentController::instance;
  tournament.SetABTestingData();
  tournament.UpdateOwnTeam();
  TeamTournamentScoreCollect::IsEventActiveAndUnlocked = IsRunning();
}

bool TeamTournamentStartCheck::IsClaimAvailable() const {
  return TeamTournamentController::instance->HasNewsFeedClaim();
}

bool TeamTournamentStartCheck::HasPoints() const { return TeamTournamentController::instance->HasPoints(); }

void TeamTournamentStartCheck::UnlockedBtnClick() {
  if (!APIHandler::THIS) return;
  const bool knowsIt = CheckEventActivateDeActivate::CheckIsOpenOnce(DBKeys::TeamTournamentEvent);
  if (!CheckIsUnlockedAt()) {
    SayLocked();
  } else if ((knowsIt && HasClaimAvailable(TeamEventEntry::OwnId())) || CanEnterAfterEnd()) {
    return ShowMainPopup();
  } else if (!IsRunning()) {
    SayFinished();
  }
  // Load the teams first. Otherwise members would be told to join a team, and the search would find none.
  APIHandler::THIS->LoadAllUser({this, [this] { DataLoadResult(true); }});
}

void TeamTournamentStartCheck::DataLoadResult(bool isSuccess) {
  if (!isSuccess) return Log::Error("Can't Open Team Tournament, something went wrong!");
  if (!OwnTeam::IsKnownElseSay()) return;
  const bool IsOpenOnce = CheckEventActivateDeActivate::CheckIsOpenOnce(DBKeys::TeamTournamentEvent);
  if (IsOpenOnce && CanPlayEvent()) return ShowMainPopup();
  if (auto* const popup = m_popupManager->Show<TeamTournamentInfoPopUp>()) popup->OpenInfoPopup(true);
}

void TeamTournamentStartCheck::ShowMainPopup() { m_popupManager->Show<TeamTournamentMainPopUp>(); }
