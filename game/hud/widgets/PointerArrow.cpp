/*
 * Builds a hand on a target and moves it between a pressed and a drawn-back height, with a ring
 * flash at each press. Create works out both heights and OnStart builds the endless loop from
 * them, so they must be set before OnStart runs. The whole object is turned for the direction, so
 * the same vertical movement serves all four.
 */
#include "game/hud/widgets/PointerArrow.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(PointerArrow);

namespace {

constexpr float kPressSeconds = 0.25f;
constexpr float kBackSeconds = 0.35f;
constexpr float kPauseSeconds = 0.6f;
constexpr float kRingSeconds = 0.3f;
constexpr float kRingFrom = 0.6f;
constexpr float kRingTo = 1.3f;

float AngleOf(PointerArrow::Direction direction) {
  using enum PointerArrow::Direction;
  // Down is the untouched position with angle 0, and it is also the result for a value that is
  // none of the four.
  return direction == Up ? 180 : direction == Right ? 90 : direction == Left ? -90 : 0;
}

}  // namespace

void PointerArrow::Describe(Description<PointerArrow>& type) {
  type.Field("image", &PointerArrow::image).Field("ring", &PointerArrow::ring);
}

PointerArrow* PointerArrow::Create(const Rect& target, Direction direction, float offset, float distance) {
  PointerArrow* const arrow = GameObject::Spawn(templatePath, &target.Object())->Get<PointerArrow>();
  // Measures from the pivot to the top edge. For a target 100 high with its pivot at 0.5 and no
  // offset, the press is at 50 and, with the default distance, the drawn-back hand at 74.
  arrow->startingY = target.Height() * (1 - target.Pivot().y) + offset;
  arrow->targetY = arrow->startingY + distance;
  arrow->image->SetAnchoredPosition({0, arrow->targetY});
  arrow->ring->SetAnchoredPosition({0, arrow->startingY});
  arrow->Object().SetLocalAngle(AngleOf(direction));
  // Turned by 180 degrees, the hand would come from the left. Mirror it, so that it always comes from the right.
  if (direction == Direction::Up) arrow->Object().SetLocalScale({-1, 1, 1});
  return arrow;
}

void PointerArrow::OnStart() {
  // One round takes 0.25 + 0.35 + 0.6 = 1.2 seconds. The ring starts when the hand arrives and
  // doesn't hold up its way back.
  Tween::Sequence(image)
      .Append(Tween::MoveAnchoredY(image, startingY, kPressSeconds).SetEase(Ease::InQuad))
      .Call([this] { ShowRing(); })
      .Append(Tween::MoveAnchoredY(image, targetY, kBackSeconds))
      .Interval(kPauseSeconds)
      .SetLoops(Tween::kEndless);
}

void PointerArrow::ShowRing() {
  // Ends what is left of the last flash, so that old tweens don't pull against the new size and
  // opacity.
  Tween::KillAll(ring);
  ring->Object().SetLocalScale(kRingFrom);
  Tween::Scale(ring, kRingTo, kRingSeconds);
  // A fade of zero seconds makes the ring fully visible again before the next one fades it out.
  Tween::Fade(ring, 1, 0);
  Tween::Fade(ring, 0, kRingSeconds).SetEase(Ease::InQuad);
}
