/*
 * Registers the two controls, whose behaviour is all in the header.
 */
#include "game/shell/shelf/TapControls.h"

REGISTER(TapButton);
REGISTER(TapToggle);
