/*
 * Turns a screen position into a ray from the main camera and returns the hit area that it meets.
 * Both ray methods call GetMainCamera first, because it fills Mycamera, which they then read
 * directly. PutAt needs none of this state.
 */
#include "game/meta/mansion/selector/RayProvider.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/core/guards/InputHelper.h"

Camera* RayProvider::GetMainCamera() {
  if (!Mycamera) Mycamera = Camera::Main();
  return Mycamera;
}

Vec2 RayProvider::GetClampedVectorForMap() {
  constexpr float kFarthest = 4000;
  if (const Touch* const touch = InputHelper::GetTouch(0)) pointer = touch->position;
  return {std::clamp(pointer.x, 0.f, kFarthest), std::clamp(pointer.y, 0.f, kFarthest)};
}

HitArea* RayProvider::FireRay() {
  constexpr uint32_t kMapChannels = 0b111;
  return GetMainCamera() ? Input::Pick(Input::RayAt(GetClampedVectorForMap(), Mycamera), kMapChannels) : nullptr;
}

void RayProvider::PutAt(GameObject& answer, Vec2 place, const Box& reach) {
  answer.SetPosition(place);
  const Box canvas = answer.Parent()->Get<Rect>()->LocalBox();
  // With a canvas from -500 to 500 and a reach from -100 to 100, the position may lie between -400
  // and 400.
  const Vec2 least = canvas.min - reach.min, most = canvas.max - reach.max;
  const Vec3 wanted = answer.LocalPosition();
  // std::clamp needs a lower limit that isn't above the upper one. For a widget larger than its
  // canvas, std::max makes both limits equal to `least`, so its lower edges stay aligned with the
  // canvas.
  answer.SetLocalPosition({std::clamp(wanted.x, least.x, std::max(least.x, most.x)),
                           std::clamp(wanted.y, least.y, std::max(least.y, most.y))});
}

HitArea* RayProvider::FireRayForCam() {
  return GetMainCamera() ? Input::Pick(Input::RayAt(Mycamera->ScreenBox().Center(), Mycamera)) : nullptr;
}
