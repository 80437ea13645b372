/*
 * Gives the pieces that must reach an exit two shared reactions: a wobble with a sound, and a copy
 * that flies off. Subclasses choose the moment, the sound and the goal.
 */
#include "game/board/pieces/drops/collectibles/ExitDropController.h"

#include "engine/objects/Template.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/pieces/helpers/BoardChores.h"

REGISTER(BlueCupDropController);

void ExitDropController::Describe(Description<ExitDropController>& type) {
  type.Base<DropCandyItemController>().Field("LastNonTargetMovingClone", &ExitDropController::LastNonTargetMovingClone);
}

void ExitDropController::Wobble(Match3BoardSoundEnums sound) {
  Show("FallStop");
  CandyAudioPoolManager::Play(sound);
}

void ExitDropController::FlyAwayUnlessWanted(Match3TargetItemEnum goal, Match3BoardSoundEnums sound) {
  // A goal that is already met still counts here, so a surplus piece of that kind sends off no
  // copy either.
  if (BoardChores::HasGoal(goal)) return;
  BoardEffects::Spawn(LastNonTargetMovingClone, Object().Position(), Object().Angle());
  CandyAudioPoolManager::Play(sound);
}
