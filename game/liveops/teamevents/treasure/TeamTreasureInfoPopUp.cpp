#include "game/liveops/teamevents/treasure/TeamTreasureInfoPopUp.h"

#include "game/liveops/teamevents/TeamEventEntry.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureEventStartCheck.h"
#include "game/social/community/OwnTeam.h"

REGISTER(TeamTreasureInfoPopUp);
REGISTER(TeamTreasureHintPopUp);

bool TeamTreasureInfoPopUp::CanPlayEvent() {
  const bool isTeamUnknown = TeamEventEntry::HasTeam() && !OwnTeam::Find();
  if (isTeamUnknown || TeamTreasureEventStartCheck::CanPlayEvent()) return true;
  TeamTreasureEventStartCheck::Refuse();
  return false;
}

void TeamTreasureInfoPopUp::ContinueClick(bool isCloseClick) {
  if (IsClosing()) return;
  if (isCloseClick || !GameUtilities::IsLoggedIn() || !isPlay || !CanPlayEvent()) return Close();
  TeamTreasureController::StartEvent();
  PlayButtonCLick();
}

void TeamTreasureInfoPopUp::PlayButtonCLick() {
  if (TeamTreasureEventStartCheck::instance) TeamTreasureEventStartCheck::instance->CheckAndOpneMainPopup();
  Data.Callback = {};
  Close();
}
