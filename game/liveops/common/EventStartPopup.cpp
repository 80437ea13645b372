/*
 * Switches a contest's start popup between its states and lets a single press through. ShowState
 * sets the texts, the gift and both buttons from what the derived popup knows about the contest.
 * The derived click handlers then ask TakePress, after which both buttons stay disabled until
 * ShowState runs again. GiveStartGift uses none of this state: it works only with the event, gift
 * and icon that it is given.
 */
#include "game/liveops/common/EventStartPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/shell/payouts/Payouts.h"

void EventStartPopup::Describe(Description<EventStartPopup>& type) {
  using Self = EventStartPopup;
  type.Base<EventPopup>()
      .Field("StartButton", &Self::StartButton)
      .Field("CloseButton", &Self::CloseButton)
      .Field("StartText", &Self::StartText)
      .Field("HeartIcon", &Self::HeartIcon)
      .Field("EventStartQuotet", &Self::EventStartQuotet)
      .Field("EventEndQuotet", &Self::EventEndQuotet)
      .Call("StartButtonClick", &Self::StartButtonClick)
      .Call("ClosePopupClickTimeEventStart", &Self::ClosePopupClickTimeEventStart);
}

void EventStartPopup::GiveStartGift(std::string_view event, const ItemAmountPair& gift, GameObject& heartIcon) {
  // For "StarLeagueEvent" the claim is noted as "StarLeagueEventStart" together with the present
  // round, apart from anything noted under the event's own name.
  Payouts::NoteClaimed(Concat(event, "Start"), CheckEventActivateDeActivate::GetRound(event, GameUtilities::Now()),
                       {gift});
  // The flight starts where the icon is. The icon is hidden right after, or the gift would be seen
  // twice.
  SidePanelPopUp::MoveItemInSidePanel(gift, heartIcon.Position());
  heartIcon.SetActive(false);
}

void EventStartPopup::ShowState(bool isPlay, bool hasGroup, const ItemAmountPair& gift) {
  isPlayMode = isPlay;
  // A player who already has a group gets no second gift, and a finished contest has none to give.
  isInfiniteHeartLifeAvailble = isPlay && !hasGroup;
  // Without this reset, TakePress would refuse each press after the first, even if the open popup
  // is shown again for a new round.
  isPressed = false;
  StartButton->SetInteractable(true);
  CloseButton->SetInteractable(true);
  EventStartQuotet->SetActive(isPlay);
  EventEndQuotet->SetActive(!isPlay);
  // `isPlay` is checked first, so an ended contest reads "Finished" even for a player who has a
  // group.
  StartText->SetTerm(!isPlay ? "Finished" : hasGroup ? "Play" : "Start");
  HeartIcon->SetActive(isInfiniteHeartLifeAvailble);
  if (isInfiniteHeartLifeAvailble) HeartIcon->GetFirstBelow<Text>()->SetText(gift.AmountDisplayString());
}

bool EventStartPopup::TakePress() {
  // The back key calls StartButtonClick without touching the button, so disabling the buttons
  // alone would not stop a second press. The flag does.
  if (std::exchange(isPressed, true) || IsClosing()) return false;
  StartButton->SetInteractable(false);
  CloseButton->SetInteractable(false);
  return true;
}
