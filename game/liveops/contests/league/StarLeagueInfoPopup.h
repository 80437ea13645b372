#pragma once

#include "engine/time/Routine.h"
#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventStartPopup.h"

// The popup that starts the star league; online its cross does so too. Field: RankText.
class StarLeagueInfoPopup final : public EventStartPopup {
 public:
  static void Describe(Description<StarLeagueInfoPopup>& type);

  void OpenInfoPopup(bool isPlay);
  void StartButtonClick() override;
  void ClosePopupClickTimeEventStart() override;
  // Drops the group.
  void CloseInfoPopup();

  void OnPopupOpen() override;
  // Offline the start only refuses, and the back key would never lead out.
  void OnEscapePressed() override;
  void OnEventEnded() override { OpenInfoPopup(false); }

 private:
  void Join(bool opensMainPopup);
  Routine WaitPlay(bool isheartMoving, bool IsMainPopupOPen);

  Ref<Text> RankText;
};

class StarLeagueHintPopup final : public EventHintPopup {};
