/*
 * Repeats each camera change on the extra cameras and then applies it to its own through the base
 * class, so that all of them show the same view. The returned tween belongs to the base class's
 * change; those of the extra cameras are dropped. `LookAt` builds on these methods and keeps the
 * view inside the room.
 */
#include "game/meta/makeover/characters/CameraController.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/episodes/MainTask.h"

REGISTER(CameraController);

namespace {

// The distances from the middle of a room to its edges.
constexpr Vec2 kHalfRoom{12.96f, 5.4f};

}  // namespace

void CameraController::Describe(Description<CameraController>& type) {
  type.Base<MyCameraData>().Field("_extraCameras", &CameraController::_extraCameras);
}

void CameraController::OnCreated() {
  // The first controller stays the shared one, and a later one destroys itself.
  if (instance) return Object().Destroy();
  instance = this;
}

Tween CameraController::SetPos(Vec3 newPos, float duration) {
  for (const auto& extra : _extraCameras) extra->SetPos(newPos, duration);
  return MyCameraData::SetPos(newPos, duration);
}

Tween CameraController::SetOrthoSize(float orthoSize, float duration) {
  for (const auto& extra : _extraCameras) extra->SetOrthoSize(orthoSize, duration);
  return MyCameraData::SetOrthoSize(orthoSize, duration);
}

Tween CameraController::ResetData(float duration) {
  for (const auto& extra : _extraCameras) extra->ResetData(duration);
  return MyCameraData::ResetData(duration);
}

void CameraController::SetEase(Ease ease) {
  for (const auto& extra : _extraCameras) extra->SetEase(ease);
  MyCameraData::SetEase(ease);
}

void CameraController::LookAt(const MapObjectTasks& thing, float duration) {
  if (!thing.isCameraZoomAvalible) return void(ResetData(duration));
  // A wide screen would show more than the room at its sides. So the camera zooms in further and stays inside the room.
  const float aspect = _myCamera->Aspect();
  const float size = std::min({thing.cameraZoomData.orthosize, kHalfRoom.y, kHalfRoom.x / aspect});
  // How far the camera can move from the middle before an edge shows: size 4 at aspect 2 leaves
  // 4.96 sideways and 1.4 up or down. Without the limits on `size` this could be negative, and
  // `clamp` needs a lower bound that isn't above the upper one.
  const Vec2 spare = kHalfRoom - Vec2(size * aspect, size);
  Vec3 place = thing.cameraZoomData.ZoomPosition;
  place.x = std::clamp(place.x, -spare.x, spare.x);
  place.y = std::clamp(place.y, -spare.y, spare.y);
  SetPos(place, duration);
  SetOrthoSize(size, duration);
}
