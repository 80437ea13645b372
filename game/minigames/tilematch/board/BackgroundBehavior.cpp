/*
 * Centres the background picture on the camera's view and scales it to cover the view, once at
 * creation and again whenever the device reports a change.
 */
#include "game/minigames/tilematch/board/BackgroundBehavior.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteView.h"
#include "engine/math/Box.h"
#include "engine/math/Vec.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"

namespace tilematch {

REGISTER(BackgroundBehavior);

void BackgroundBehavior::Describe(Description<BackgroundBehavior>& type) {
  type.Field("spriteRenderer", &BackgroundBehavior::spriteRenderer);
}

void BackgroundBehavior::OnCreated() {
  Device::OnChanged.Add(this, &BackgroundBehavior::Fit);
  Fit();
}

void BackgroundBehavior::Fit() {
  const Box view = Camera::Main()->WorldBox();
  const Vec2 picture = spriteRenderer->GetSprite()->size;
  Object().SetPosition(view.Center());
  // The larger ratio covers both directions: for a 16x9 view and a 4x3 picture it is 4, giving
  // 16x12.
  spriteRenderer->SetSize(picture * std::max(view.Width() / picture.x, view.Height() / picture.y));
}

}  // namespace tilematch
