/*
 * Quits the game through System as soon as a template calls Quit, without closing the popup first.
 */
#include "game/shell/shelf/ExitConfirmationPopup.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"

REGISTER(ExitConfirmationPopup);

void ExitConfirmationPopup::Describe(Description<ExitConfirmationPopup>& type) {
  type.Base<GamePopup>().Call("Quit", &ExitConfirmationPopup::Quit);
}

void ExitConfirmationPopup::Quit() { System::Current().Quit(); }
