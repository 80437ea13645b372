/*
 * Registers four piece views that add nothing to their common base.
 */
#include "game/board/pieces/drops/collectibles/CollectibleDropViews.h"

REGISTER(BlueCupDropView);
REGISTER(PinkFruitDropView);
REGISTER(PenguineDropView);
REGISTER(LeafTeddyBearDropView);
