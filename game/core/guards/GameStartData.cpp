/*
 * Keeps the first instance across scenes; a later one neither replaces it nor is destroyed here.
 */
#include "game/core/guards/GameStartData.h"

#include "engine/objects/GameObject.h"

REGISTER(GameStartData);

void GameStartData::OnCreated() {
  isGameAlreadyStartOneTime = false;
  if (instance) return;
  instance = this;
  Object().KeepAcrossScenes();
}
