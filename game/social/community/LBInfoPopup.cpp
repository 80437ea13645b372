/*
 * Registers the info popup, which shows itself whenever it is enabled.
 */
#include "game/social/community/LBInfoPopup.h"

#include "engine/objects/Description.h"

REGISTER(LBInfoPopup);
