/*
 * Moves and zooms a camera with one tween for each, and remembers the position and size from
 * OnStart so that ResetData can return to them.
 */
#include "game/meta/makeover/characters/MyCameraData.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"

REGISTER(MyCameraData);

void MyCameraData::Describe(Description<MyCameraData>& type) { type.Field("_myCamera", &MyCameraData::_myCamera); }

void MyCameraData::OnStart() {
  initialPos = Object().Position();
  initialOrthoSize = _myCamera->Size();
}

Tween MyCameraData::SetPos(Vec3 newPos, float duration) {
  // The old tween has to go before its handle is overwritten, or two tweens would pull the camera
  // at once.
  move.Kill();
  return move = Tween::Move(_myCamera->Object(), newPos, duration);
}

Tween MyCameraData::SetOrthoSize(float orthoSize, float duration) {
  zoom.Kill();
  return zoom = Tween::Zoom(_myCamera, orthoSize, duration);
}

void MyCameraData::SetEase(Ease ease) {
  move.SetEase(ease);
  zoom.SetEase(ease);
}

Tween MyCameraData::ResetData(float duration) {
  // The qualified calls skip overrides in derived classes, so a reset uses the plain move and
  // zoom.
  MyCameraData::SetPos(initialPos, duration);
  return MyCameraData::SetOrthoSize(initialOrthoSize, duration);
}
