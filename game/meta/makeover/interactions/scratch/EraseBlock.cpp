/*
 * Adds contact with hit areas to the tool that follows the finger. OnOverlap counts the areas
 * being touched, and UpdateInputs passes on the finger's position while that count is above zero.
 */
#include "game/meta/makeover/interactions/scratch/EraseBlock.h"

#include "engine/input/Touch.h"
#include "engine/objects/GameObject.h"

REGISTER(EraseBlock);

void EraseBlock::Describe(Description<EraseBlock>& type) {
  type.Base<FollowMouseBlock>()
      .Field("disableSceneObjectOnComponentOff", &EraseBlock::disableSceneObjectOnComponentOff)
      .Field("OnUpdatePosition", &EraseBlock::OnUpdatePosition)
      .Field("OnDragStart", &EraseBlock::OnDragStart);
}

void EraseBlock::OnDisabled() {
  FollowMouseBlock::OnDisabled();
  if (disableSceneObjectOnComponentOff) Object().SetActive(false);
}

void EraseBlock::OnOverlap(HitArea& other, bool began) {
  // Tested before the count changes, so entering a second area while still inside the first raises
  // nothing.
  if (began && !IsMaskSpawn()) OnDragStart.Raise(other.WorldBox().Center());
  overlapped += began ? 1 : -1;
}

void EraseBlock::UpdateInputs() {
  FollowMouseBlock::UpdateInputs();
  const Touch* const pointer = Pointer();
  if (pointer && pointer->phase != Touch::Phase::Ended && IsMaskSpawn()) OnUpdatePosition.Raise(pointer->position);
}
