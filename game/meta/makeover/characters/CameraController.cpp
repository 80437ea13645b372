#include "game/meta/makeover/characters/CameraController.h"

#include "engine/objects/GameObject.h"
#include "game/meta/makeover/episodes/MainTask.h"

REGISTER(CameraController);

void CameraController::Describe(Description<CameraController>& type) {
  type.Base<MyCameraData>().Field("_extraCameras", &CameraController::_extraCameras);
}

void CameraController::OnCreated() {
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
  SetPos(thing.cameraZoomData.ZoomPosition, duration);
  SetOrthoSize(thing.cameraZoomData.orthosize, duration);
}
