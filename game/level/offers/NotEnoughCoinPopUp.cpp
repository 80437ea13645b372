/*
 * Shows a message with an OK button that runs a given action and then closes the popup.
 */
#include "game/level/offers/NotEnoughCoinPopUp.h"

#include "engine/ui/Text.h"

REGISTER(NotEnoughCoinPopUp);

void NotEnoughCoinPopUp::Describe(Description<NotEnoughCoinPopUp>& type) {
  type.Base<GamePopup>()
      .Field("m_message", &NotEnoughCoinPopUp::m_message)
      .Call("OkayClicked", &NotEnoughCoinPopUp::OkayClicked)
      .Call("CloseClicked", &NotEnoughCoinPopUp::CloseClicked);
}

void NotEnoughCoinPopUp::InitPopUp(std::string_view message, Callback<> onCloseAction) {
  m_message->SetText(message);
  okAction = std::move(onCloseAction);
}

void NotEnoughCoinPopUp::OkayClicked() {
  // Empties the member before the action runs, so that the same action can't run twice.
  std::exchange(okAction, {})();
  Close();
}
