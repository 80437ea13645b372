#include "game/meta/mansion/selector/RayProvider.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

Camera* RayProvider::GetMainCamera() {
  if (!Mycamera) Mycamera = Camera::Main();
  return Mycamera;
}

Vec2 RayProvider::GetClampedVectorForMap() {
  constexpr float kFarthest = 4000;
  if (!Input::Touches().empty()) pointer = Input::Touches().front().position;
  return {std::clamp(pointer.x, 0.f, kFarthest), std::clamp(pointer.y, 0.f, kFarthest)};
}

HitArea* RayProvider::FireRay() {
  constexpr uint32_t kMapChannels = 0b111;
  return GetMainCamera() ? Input::Pick(Input::RayAt(GetClampedVectorForMap(), Mycamera), kMapChannels) : nullptr;
}

HitArea* RayProvider::FireRayForCam() {
  return GetMainCamera() ? Input::Pick(Input::RayAt(Mycamera->ScreenBox().Center(), Mycamera)) : nullptr;
}
