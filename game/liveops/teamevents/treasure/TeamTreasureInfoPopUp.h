#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/teamevents/TeamEventInfoPopup.h"

// The popup that starts the team treasure.
class TeamTreasureInfoPopUp final : public TeamEventInfoPopup {
 public:
  void ContinueClick(bool isCloseClick) override;
  void PlayButtonCLick();

 private:
  // Returns whether the player can play. If not, also tells them why.
  static bool CanPlayEvent();
};

class TeamTreasureHintPopUp final : public EventHintPopup {};
