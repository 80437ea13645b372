#pragma once

#include "game/liveops/common/EventHintPopup.h"
#include "game/liveops/common/EventStartPopup.h"
#include "game/liveops/contests/scores/CommonEventController.h"

// The window that invites the player to the spring season or blast fever. Its close button joins the contest too.
class CommonEventInfos : public EventStartPopup {
 public:
  static void Describe(Description<CommonEventInfos>& type);

  void OpenInfoPopup(bool isPlay);
  void StartButtonClick() override;
  void ClosePopupClickTimeEventStart() override;

  void OnPopupOpen() override;
  void OnEventEnded() override { OpenInfoPopup(false); }

 private:
  CommonEventController& EventController() const { return CommonEventController::Of(EventType); }
  void Join(const ItemAmountPair& gift);

  CommonEventController::EventType EventType{};
  // The start gift. Only the first item is given.
  GenericRewardHolder m_rewardData;
};

class SpringSeasonInfoPopUp final : public CommonEventInfos {};
class BlastFeverInfoPopUp final : public CommonEventInfos {};

class SpringSeasonHintPopUp final : public EventHintPopup {};
class BlastFeverHintPopUp final : public EventHintPopup {};
