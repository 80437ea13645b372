#include "game/liveops/teamevents/treasure/TeamTreasureEventStartCheck.h"

#include "engine/motion/Tween.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureInfoPopUp.h"
#include "game/liveops/teamevents/treasure/TeamTreasureMainPopUp.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/community/OwnTeam.h"

REGISTER(TeamTreasureEventStartCheck);

void TeamTreasureEventStartCheck::OnCreated() {
  instance = this;
  ContestStartCheck::OnCreated();
  // Points count as soon as the player joins a team. If the player returns to a team, the event's record must come back
  // at once. Otherwise there is no prize if the event ends before the next visit to the main screen.
  GameDelegates::onUserTeamDataChaged.Add(this, [this] {
    UpdateButton();
    if (PlaysWithoutRecord()) RunAlways(LoadMatesAndUpdate());
  });
  // The player has left the team or was removed from it. Pay the chests that the team had reached. Otherwise the button
  // would disappear at the event's end, and the chests would be paid only after the next level.
  AllUsersListener::onRemoveCurrentTeam.Add(this, [this] {
    // Wait a frame. By then the player's record no longer names the team.
    Tween::After(this, 0, &TeamTreasureEventStartCheck::StartThisEvent);
  });
}

void TeamTreasureEventStartCheck::OnPause(bool paused) {
  // Wait a frame. By then the event's timer knows whether the event still runs.
  if (!paused) Tween::After(this, 0, &TeamTreasureEventStartCheck::StartThisEvent);
}

bool TeamTreasureEventStartCheck::CanPlayEvent() {
  return TeamEventEntry::HasTeamOf(TeamTreasureController::memberRequirement);
}

void TeamTreasureEventStartCheck::Refuse() {
  if (!GameUtilities::IsLoggedIn()) return ToastMessageController::Show("Please log-In first!");
  if (!TeamEventEntry::HasTeam()) return TeamEventEntry::AskToJoinTeam();
  if (!OwnTeam::Find()) return;
  TeamEventEntry::SayTeamTooSmall("Team Treasure", TeamTreasureController::kTooSmall,
                                  TeamTreasureController::memberRequirement);
}

bool TeamTreasureEventStartCheck::IsEventAvailable() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(DBKeys::TeamTreasureEvent);
}

void TeamTreasureEventStartCheck::StartThisEvent() {
  ContestStartCheck::StartThisEvent();
  // LoadMatesAndUpdate is also needed while the event runs, because the player may have been removed from the record's
  // team.
  if (SPrefs::HasKey(DBKeys::TeamTreasureDataKey) || PlaysWithoutRecord()) RunAlways(LoadMatesAndUpdate());
}

bool TeamTreasureEventStartCheck::PlaysWithoutRecord() const {
  return IsRunning() && TeamEventGroup::PlaysWithoutRecord(TeamPoints::Treasure);
}

// The team mates may have reached a chest since the player last looked. Loads them, so that the button shows it.
Routine TeamTreasureEventStartCheck::LoadMatesAndUpdate() {
  co_await TeamEventGroup::LoadMembers(TeamPoints::Treasure);
  if (!TeamEventEntry::AreMatesLoaded()) co_return;
  TeamTreasureController& treasure = *TeamTreasureController::Instance;
  if (treasure.HasDataKey()) treasure.UpdatedMembers();
  // Last week's record stays until the player claims the prize. But if the player has already won points in the new
  // round, the prize is paid now, because the new round needs a record.
  const bool playsOn = TeamPoints::Treasure.Own(TeamPoints::OwnTeam(), GameUtilities::Now().Ticks()) > 0;
  if (IsRunning() && !treasure.IsNewRecord() && (playsOn || !IsClaimAvailable()))
    EventReset::PayAndRestart(AllEvents::Team_Treasure, [&] { treasure.ClearDataKey(); });
  if (PlaysWithoutRecord() && CanPlayEvent()) treasure.ActivateTeamTreasure();
  UpdateButton();
}

void TeamTreasureEventStartCheck::InitEventUIButton() {
  TeamTreasureController& treasure = *TeamTreasureController::Instance;
  treasure.SetABTestingData();
  if (treasure.HasDataKey()) treasure.UpdatedMembers();
  TeamTresureScoreCollect::IsEventActiveAndUnlocked = IsRunning();
}

bool TeamTreasureEventStartCheck::IsClaimAvailable() const {
  return TeamTreasureController::Instance->CanCollectReward();
}

bool TeamTreasureEventStartCheck::HasPoints() const { return TeamTreasureController::Instance->HasPoints(); }

void TeamTreasureEventStartCheck::CheckForStartEvent(Callback<bool> action) {
  if (!APIHandler::THIS) return;
  if (InternetChecker::IsInternetOff()) return ToastMessageController::Show("Please Check Your Internet Connection!");
  if (!CheckIsUnlockedAt()) return SayLocked();
  if (!IsRunning() && !CanEnterAfterEnd()) return SayFinished();
  APIHandler::THIS->LoadAllUser(std::move(action));
}

void TeamTreasureEventStartCheck::DataLoadResult(bool isSuccess) {
  if (!isSuccess) return CloudErrors::ShowToast(CloudResult::Offline);
  if (!OwnTeam::IsKnownElseSay()) return;
  TeamTreasureController& treasure = *TeamTreasureController::Instance;
  const bool isSignedIn = GameUtilities::IsLoggedIn();
  // Players keep the prizes that they have won, even if the team has become too small to play.
  const bool hasPrize = IsClaimAvailable() && !treasure.IsNewRecord();
  const bool knowsIt = CheckEventActivateDeActivate::CheckIsOpenOnce(DBKeys::TeamTreasureEvent);
  const bool playsOn = knowsIt && IsRunning() && CanPlayEvent() && treasure.HasDataKey();
  if (isSignedIn && (hasPrize || playsOn)) return ShowMainPopup();
  if (auto* const popup = m_popupManager->Show<TeamTreasureInfoPopUp>())
    popup->OpenInfoPopup(isSignedIn && IsRunning());
}

void TeamTreasureEventStartCheck::OpenMainPopup(bool isSuccess) {
  if (!isSuccess) return Log::Error("Can't Open Team Treasure, something went wrong!");
  if (!CanPlayEvent()) return Refuse();
  if (IsRunning()) ShowMainPopup();
}

void TeamTreasureEventStartCheck::ShowMainPopup() { m_popupManager->Show<TeamTreasureMainPopUp>(); }
