/*
 * Lets a template's button call CloseHintPanel, which closes through GamePopup.
 */
#include "game/shell/shelf/HintPopUpHandler.h"

REGISTER(HintPopUpHandler);

void HintPopUpHandler::Describe(Description<HintPopUpHandler>& type) {
  type.Base<GamePopup>().Call("CloseHintPanel", &HintPopUpHandler::CloseHintPanel);
}
