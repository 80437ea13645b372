#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/teamevents/TeamEventInfoPopup.h"

// The popup that starts the team tournament. Operation: ClosePopupClickTimeEventStart.
class TeamTournamentInfoPopUp final : public TeamEventInfoPopup {
 public:
  static void Describe(Description<TeamTournamentInfoPopUp>& type);

  void ContinueClick(bool isCloseClick) override;
  void PlayButtonCLick();
  // Joins the tournament without opening its screen.
  void ClosePopupClickTimeEventStart();

  // Like the green button; but where that only refuses, the back key would never lead out.
  void OnEscapePressed() override;

 private:
  void CloseQuietly();
};

class TeamTournamentHintPopUp final : public EventHintPopup {};
