/*
 * Makes small changes to a character's objects and takes them back. PerformAction applies the
 * change and sets `isActionPerform`, and RevertAction does nothing until that flag is set. A
 * revert that comes too early therefore leaves the object as it was. The methods here don't clear
 * the flag, so a second revert writes the same value again.
 */
#include "game/meta/shelf/CharacterActions.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(CharacterActionBehaviorOnOffState);
REGISTER(CharacterActionObjectOnOffState);
REGISTER(CharacterActionSizeChange);
REGISTER(CharacterActionTextureChange);
REGISTER(CharacterRenderQueueChange);

void CharacterActionBehaviorOnOffState::Describe(Description<CharacterActionBehaviorOnOffState>& type) {
  type.Field("objectTOOnOff", &CharacterActionBehaviorOnOffState::objectTOOnOff)
      .Field("stateToChange", &CharacterActionBehaviorOnOffState::stateToChange);
}

void CharacterActionBehaviorOnOffState::PerformAction() {
  objectTOOnOff->SetEnabled(stateToChange);
  isActionPerform = true;
}

void CharacterActionBehaviorOnOffState::RevertAction() {
  // This sets the opposite of `stateToChange` and not the state from before the action. If
  // `stateToChange` is true and the target was on already, reverting still switches it off.
  if (isActionPerform) objectTOOnOff->SetEnabled(!stateToChange);
}

void CharacterActionObjectOnOffState::Describe(Description<CharacterActionObjectOnOffState>& type) {
  type.Field("objectTOOnOff", &CharacterActionObjectOnOffState::objectTOOnOff)
      .Field("stateToChange", &CharacterActionObjectOnOffState::stateToChange);
}

void CharacterActionObjectOnOffState::PerformAction() {
  // This switches the whole object, whereas the class above sets the enabled state of its target.
  objectTOOnOff->SetActive(stateToChange);
  isActionPerform = true;
}

void CharacterActionObjectOnOffState::RevertAction() {
  // Here too the result follows from `stateToChange`: if it is false, the action hides the object
  // and the revert shows it.
  if (isActionPerform) objectTOOnOff->SetActive(!stateToChange);
}

void CharacterActionSizeChange::Describe(Description<CharacterActionSizeChange>& type) {
  type.Field("_objectToPerformAction", &CharacterActionSizeChange::_objectToPerformAction)
      .Field("_newSize", &CharacterActionSizeChange::_newSize)
      .Field("_defaultSize", &CharacterActionSizeChange::_defaultSize);
}

void CharacterActionTextureChange::Describe(Description<CharacterActionTextureChange>& type) {
  type.Field("skinnedMeshRenderer", &CharacterActionTextureChange::skinnedMeshRenderer)
      .Field("newMaterial", &CharacterActionTextureChange::newMaterial)
      .Field("oldMaterial", &CharacterActionTextureChange::oldMaterial);
}

void CharacterActionTextureChange::PerformAction() {
  // Leaving before the flag is set means that a later revert won't put `oldMaterial` on an image
  // that was never changed.
  if (!skinnedMeshRenderer) return;
  skinnedMeshRenderer->SetSprite(newMaterial);
  isActionPerform = true;
}

void CharacterActionTextureChange::RevertAction() {
  // `oldMaterial` comes from the data and isn't read from the image during the action. It has to
  // match the look the image had before.
  if (skinnedMeshRenderer && isActionPerform) skinnedMeshRenderer->SetSprite(oldMaterial);
}

void CharacterRenderQueueChange::Describe(Description<CharacterRenderQueueChange>& type) {
  type.Field("skinnedMeshRenderer", &CharacterRenderQueueChange::skinnedMeshRenderer)
      .Field("newRenderQueue", &CharacterRenderQueueChange::newRenderQueue)
      .Field("oldRenderQueue", &CharacterRenderQueueChange::oldRenderQueue);
}

void CharacterRenderQueueChange::PerformAction() {
  // Without a renderer the flag stays as it is, so the action doesn't count as performed.
  if (!skinnedMeshRenderer) return;
  skinnedMeshRenderer->SetSortingOrder(newRenderQueue);
  isActionPerform = true;
}

void CharacterRenderQueueChange::RevertAction() {
  // The renderer is checked again, because the flag tells only that it was there during the
  // action. `oldRenderQueue` is also a number from the data, not the order that was found then.
  if (skinnedMeshRenderer && isActionPerform) skinnedMeshRenderer->SetSortingOrder(oldRenderQueue);
}
