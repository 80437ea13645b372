#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/teamevents/TeamEventInfoPopup.h"

// The popup that starts the team tournament.
class TeamTournamentInfoPopUp final : public TeamEventInfoPopup {
 public:
  static void Describe(Description<TeamTournamentInfoPopUp>& type);

  void ContinueClick(bool isCloseClick) override;
  void PlayButtonCLick();
  // Joins the tournament without opening its screen. If players and teams aren't loaded yet, does the same as the
  // tournament's button.
  void ClosePopupClickTimeEventStart();

  // Does the same as the start button if the player can play. Otherwise closes the popup.
  void OnEscapePressed() override;

 private:
  void CloseQuietly();
};

class TeamTournamentHintPopUp final : public EventHintPopup {};
