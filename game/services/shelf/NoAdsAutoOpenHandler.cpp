/*
 * Registers a component that has no behaviour of its own.
 */
#include "game/services/shelf/NoAdsAutoOpenHandler.h"

REGISTER(NoAdsAutoOpenHandler);
