/*
 * Only registers the component, whose empty methods stand in the header.
 */
#include "game/board/powerups/GamePlayCharacterPlayAnimationManager.h"

REGISTER(GamePlayCharacterPlayAnimationManager);
