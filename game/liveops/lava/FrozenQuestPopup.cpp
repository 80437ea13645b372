/*
 * Connects the lava quest's popups and number labels to the event's data. The popups register
 * their countdown with the controller while they are open, and the labels ask their subclass for a
 * number whenever they are enabled.
 */
#include "game/liveops/lava/FrozenQuestPopup.h"

#include "engine/json/Format.h"
#include "engine/ui/Text.h"
#include "game/liveops/lava/FrozenQuestController.h"
#include "game/liveops/lava/FrozenQuestEvent.h"

REGISTER(FrozenQuestHintPopUp);
REGISTER(FrozenQuestGrandPrizeCoinsTextUI);
REGISTER(FrozenQuestTotalPlayersUIText);

void FrozenQuestPopup::OnPopupOpen() { FrozenQuestController::Instance->AddTimerText(*m_timer); }

void FrozenQuestPopup::OnClose() {
  // The controller may be gone by the time the popup closes, for example while the game shuts
  // down.
  if (FrozenQuestController::Instance) FrozenQuestController::Instance->RemoveTimerText(m_timer);
  EventPopup::OnClose();
}

void FrozenQuestHintPopUp::OnPopupOpen() {
  EventHintPopup::OnPopupOpen();
  const FrozenQuestEvent& event = *FrozenQuestEvent::Instance;
  // A start time of 0 means that no cycle is recorded, so there are no days to show.
  if (event.Record().frozenQuestStartTime != 0) ShowDays(event.eventStartDateTime, event.eventEndDateTime);
}

void FrozenQuestNumberText::Describe(Description<FrozenQuestNumberText>& type) {
  type.Field("messageFormat", &FrozenQuestNumberText::messageFormat)
      .Field("targetText", &FrozenQuestNumberText::targetText);
}

// The number is read only here, so a label that stays enabled keeps its old text if the data
// changes.
void FrozenQuestNumberText::OnEnabled() {
  if (!targetText) return;
  messageFormat.empty() ? targetText->SetText(Number()) : targetText->SetTerm(messageFormat, Number());
}

std::string FrozenQuestGrandPrizeCoinsTextUI::Number() const {
  const FormatValue prize[] = {FrozenQuestEvent::Instance->frozenQuestData._totalRewardCoins()};
  // Groups the digits and drops decimals: 10000 becomes "10,000", with the separator of the
  // player's locale.
  return FormatList("{0:n0}", prize, NumberSigns::Local());
}

std::string FrozenQuestTotalPlayersUIText::Number() const {
  return Concat(FrozenQuestEvent::Instance->frozenQuestData.totalNumberOfPlayersThatCanJoin);
}
