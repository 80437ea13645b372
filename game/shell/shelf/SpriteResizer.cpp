/*
 * Waits in a routine, then sets the scale to the target size divided by the sprite's size and
 * leaves z alone.
 */
#include "game/shell/shelf/SpriteResizer.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"

REGISTER(SpriteResizer);

namespace {

constexpr float kDelaySeconds = 0.1f;

}  // namespace

void SpriteResizer::Describe(Description<SpriteResizer>& type) {
  type.Field("targetSize", &SpriteResizer::targetSize).Call("Test", &SpriteResizer::Test);
}

void SpriteResizer::Test() { Run(Resize()); }

Routine SpriteResizer::Resize() {
  co_await Seconds(kDelaySeconds);
  const SpriteView* const view = Object().Get<SpriteView>();
  const Vec2 size = view ? view->Size() : Vec2();
  // A sprite of 2 by 4 with a target of 4 by 4 gets the scale 2 by 1. A missing view counts as
  // size zero, and the check prevents a division by zero.
  if (size.x > 0 && size.y > 0)
    Object().SetLocalScale({targetSize.x / size.x, targetSize.y / size.y, Object().LocalScale().z});
}
