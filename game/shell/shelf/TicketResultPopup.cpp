/*
 * Fills one text of the popup with the outcome of a support ticket, by giving it one of two
 * localisation terms.
 */
#include "game/shell/shelf/TicketResultPopup.h"

#include "engine/objects/Description.h"
#include "engine/ui/Text.h"

REGISTER(TicketResultPopup);

void TicketResultPopup::Describe(Description<TicketResultPopup>& type) {
  type.Base<GamePopup>()
      .Field("Message", &TicketResultPopup::Message)
      .Field("SuccessMessage", &TicketResultPopup::SuccessMessage)
      .Field("FailMessage", &TicketResultPopup::FailMessage);
}

// `Message` is used without a check, so it must be set before this call.
void TicketResultPopup::Init(bool isSuccess) {
  Message->SetTerm(isSuccess ? "ui.popup.helpcenter.ticket.success" : "ui.popup.helpcenter.ticket.fail");
}
