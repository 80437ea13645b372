/*
 * Registers a component that has no data or behaviour of its own.
 */
#include "game/shell/shelf/ShareItem.h"

REGISTER(ShareItem);
