/*
 * Registers the mark, which has no fields or methods of its own.
 */
#include "game/core/shelf/PercentageUserCompleteLevel.h"

REGISTER(PercentageUserCompleteLevel);
