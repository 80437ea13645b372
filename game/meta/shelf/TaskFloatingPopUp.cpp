/*
 * Registers the marker component, which has no behaviour of its own.
 */
#include "game/meta/shelf/TaskFloatingPopUp.h"

REGISTER(TaskFloatingPopUp);
