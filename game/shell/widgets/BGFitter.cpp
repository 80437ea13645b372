/*
 * Measures a picture at its natural scale and enlarges or shrinks it to cover the camera's view.
 */
#include "game/shell/widgets/BGFitter.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(BGFitter);

namespace {

constexpr float kScaleWithoutSize = 1.5f;

}  // namespace

void BGFitter::Describe(Description<BGFitter>& type) {
  type.Field("bgImageRt", &BGFitter::bgImageRt)
      .Field("cam", &BGFitter::cam)
      .Call("FitBackgroundImage", &BGFitter::FitBackgroundImage);
}

void BGFitter::FitBackgroundImage() {
  GameObject& background = bgImageRt->Object();
  // The measured box includes the scale, so without this a second call would measure the result of
  // the first.
  background.SetLocalScale(1);
  const Vec2 size = bgImageRt->WorldBox().Size();
  if (size.x <= 0 || size.y <= 0) return background.SetLocalScale(kScaleWithoutSize);
  const float viewHeight = 2 * cam->Size();
  // The larger ratio covers both directions. For a view of 5 by 10 and a picture of 4 by 5, the
  // ratios are 1.25 and 2, so the scale is 2.
  background.SetLocalScale(std::max(viewHeight * cam->Aspect() / size.x, viewHeight / size.y));
}
