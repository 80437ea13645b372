/*
 * Registers the PercentageUserCompleteLevel component and defines nothing else.
 */
#include "game/core/app/PercentageUserCompleteLevel.h"

REGISTER(PercentageUserCompleteLevel);
