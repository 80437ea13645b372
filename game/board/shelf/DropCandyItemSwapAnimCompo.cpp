/*
 * Registers the component, which adds nothing to its base class.
 */
#include "game/board/shelf/DropCandyItemSwapAnimCompo.h"

REGISTER(DropCandyItemSwapAnimCompo);
