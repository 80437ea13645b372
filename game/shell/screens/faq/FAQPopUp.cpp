/*
 * Registers the help popup and makes its close method callable by name.
 */
#include "game/shell/screens/faq/FAQPopUp.h"

REGISTER(FAQPopUp);

void FAQPopUp::Describe(Description<FAQPopUp>& type) {
  type.Base<GamePopup>().Call("CloseButtonCLicked", &FAQPopUp::CloseButtonCLicked);
}
