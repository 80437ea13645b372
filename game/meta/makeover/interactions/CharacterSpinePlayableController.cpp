#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"

REGISTER(CharacterSpinePlayableController);

void CharacterSpinePlayableController::ShowSpine(int PlayableSpineId, Callback<> finishAction) {
  Log::Error("There is no hands-on task ", PlayableSpineId, " in ", NameOf(this));
  finishAction();
}
