/*
 * Asks the engine at start to keep the object when scenes change.
 */
#include "game/core/shelf/DDOL.h"

#include "engine/objects/GameObject.h"

REGISTER(DDOL);

void DDOL::OnStart() { Object().KeepAcrossScenes(); }
