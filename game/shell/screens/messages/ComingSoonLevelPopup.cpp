/*
 * The popup closes through HidePopup, which can be called by name. The back key has no effect on
 * it.
 */
#include "game/shell/screens/messages/ComingSoonLevelPopup.h"

#include "engine/objects/Description.h"

REGISTER(ComingSoonLevelPopup);

void ComingSoonLevelPopup::Describe(Description<ComingSoonLevelPopup>& type) {
  type.Base<GamePopup>().Call("HidePopup", &ComingSoonLevelPopup::HidePopup);
}

void ComingSoonLevelPopup::HidePopup() { Close(); }
