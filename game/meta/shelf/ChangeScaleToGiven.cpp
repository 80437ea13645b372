/*
 * Gives an object a scale that is set up as data, which is 1 on each axis by default.
 */
#include "game/meta/shelf/ChangeScaleToGiven.h"

#include "engine/objects/GameObject.h"

REGISTER(ChangeScaleToGiven);

void ChangeScaleToGiven::Describe(Description<ChangeScaleToGiven>& type) {
  type.Field("scale", &ChangeScaleToGiven::scale).Call("SetScale", &ChangeScaleToGiven::SetScale);
}

void ChangeScaleToGiven::SetScale() { Object().SetLocalScale(scale); }
