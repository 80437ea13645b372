/*
 * Holds the helpers that need the full engine types. The reset and alpha helpers change the object
 * in place and return it for chaining.
 */
#include "game/minigames/kit/helpers/CoreExtensions.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"

namespace tilematch {

GameObject& CoreExtensions::ResetLocal(GameObject& transform) {
  transform.SetLocalPosition({});
  transform.SetLocalAngles({});
  transform.SetLocalScale(1);
  return transform;
}

GameObject& CoreExtensions::ResetGlobal(GameObject& transform) {
  transform.SetPosition({});
  transform.SetAngles({});
  transform.SetScale(Vec3::All(1));
  return transform;
}

Drawable& CoreExtensions::SetAlpha(Drawable& graphic, float alpha) {
  graphic.SetAlpha(alpha);
  return graphic;
}

bool UIUtils::IsWideScreen(const Camera& camera) {
  constexpr float kUprightPhone = 9.0f / 16;
  // Exactly 9:16 doesn't count as wide, but an upright 3:4 screen does, as 0.75 is above 0.5625.
  return camera.Aspect() > kUprightPhone;
}

}  // namespace tilematch
