#include "game/liveops/contests/league/StarLeagueEventStartCheck.h"

#include "engine/objects/Log.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/contests/league/StarLeagueInfoPopup.h"
#include "game/liveops/contests/league/StarLeaguePlayAreaPopup.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(StarLeagueEventStartCheck);

void StarLeagueEventStartCheck::DeleteOpenOnce() {
  CheckEventActivateDeActivate::DeleteEventKeys(DBKeys::StarLeagueEvent, true, true);
}

void StarLeagueEventStartCheck::OnCreated() {
  instance = this;
  ContestStartCheck::OnCreated();
}

bool StarLeagueEventStartCheck::IsEventAvailable() const {
  return CheckEventActivateDeActivate::IsEventUnlocked(DBKeys::StarLeagueEvent);
}

// Deletes a group that is left over from the last round. While it is stored, the stars of the running league don't
// count.
void StarLeagueEventStartCheck::InitEventUIButton() {
  if (IsRunning()) StarLeagueController::instance->DeleteEndedGroup();
  StarLeagueScoreCollect::IsEventActiveAndUnlocked = IsRunning();
  StarLeagueController::instance->SetABTestingData();
}

bool StarLeagueEventStartCheck::IsClaimAvailable() const { return StarLeagueController::instance->HasNewsFeedClaim(); }

void StarLeagueEventStartCheck::DataLoadResult(bool isSuccess) {
  if (!isSuccess) return Log::Error("Can't Open Star League result false.");
  if (CheckEventActivateDeActivate::CheckIsOpenOnce(DBKeys::StarLeagueEvent)) return ShowMainPopup();
  m_popupManager->Show<StarLeagueInfoPopup>();
}

void StarLeagueEventStartCheck::ShowMainPopup() { m_popupManager->Show<StarLeaguePlayAreaPopup>(); }

bool StarLeagueEventStartCheck::HasPoints() const {
  StarLeagueController& league = *StarLeagueController::instance;
  return league.HasDataKey() && league.keyLeagueUsersClass->HasPointsOfCurrentPeriod(DBKeys::StarLeagueEvent);
}

// Updates the group even after the end of the league, because the stars of the last levels may win a prize.
void StarLeagueEventStartCheck::SetRankOnLevelScreen() {
  StarLeagueController& league = *StarLeagueController::instance;
  const bool hasPlace = league.HasDataKey() && league.keyLeagueUsersClass->IsOfCurrentPeriod(DBKeys::StarLeagueEvent);
  league.UpdateStarLeagueUsers();
  ShowRank(hasPlace ? Concat(CheckEventActivateDeActivate::GetRank(DBKeys::StarLeagueEvent)) : "-");
}
