#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/teamevents/TeamEventInfoPopup.h"

// The popup that starts the team quest. It leads to the sign-in, to the list of teams, or to the board.
class TeamQuestEventInfoPopUp final : public TeamEventInfoPopup {
 public:
  static void Describe(Description<TeamQuestEventInfoPopUp>& type);

  void ShowPanel();
  void OnButtonClick_Play();
  void OnCloseClick();
  void ContinueClick(bool isCloseClick) override;

  void OnPopupOpen() override;
  void OnEventEnded() override { ShowPanel(); }
  void OnEscapePressed() override { OnCloseClick(); }

 private:
  Ref<Text> continueButtonText;
};

class TeamQuestHintPopUp final : public EventHintPopup {};
