/*
 * Registers the exit question, which adds no behaviour to GamePopup.
 */
#include "game/shell/screens/settings/ExitConfirmationPopup.h"

#include "engine/objects/Description.h"

REGISTER(ExitConfirmationPopup);
