#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventStartPopup.h"

// The window that invites the player to the star league. With a network, its close button joins the league too.
class StarLeagueInfoPopup final : public EventStartPopup {
 public:
  static void Describe(Description<StarLeagueInfoPopup>& type);

  void OpenInfoPopup(bool isPlay);
  void StartButtonClick() override;
  void ClosePopupClickTimeEventStart() override;
  // Closes the window and deletes the group, unless the group has won a prize.
  void CloseInfoPopup();

  void OnPopupOpen() override;
  // The back key does the same as the start button. Without a network that button only shows a message, so the back key
  // closes the window instead.
  void OnEscapePressed() override;
  void OnEventEnded() override { OpenInfoPopup(false); }

 private:
  void Join(bool opensMainPopup);
  Routine WaitPlay(bool isheartMoving, bool IsMainPopupOPen);

  Ref<Text> RankText;
};

class StarLeagueHintPopup final : public EventHintPopup {};
