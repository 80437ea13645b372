#include "game/hud/widgets/PointerArrow.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"

REGISTER(PointerArrow);

namespace {

float AngleOf(PointerArrow::Direction direction) {
  using enum PointerArrow::Direction;
  return direction == Up ? 180 : direction == Right ? 90 : direction == Left ? -90 : 0;
}

}  // namespace

void PointerArrow::Describe(Description<PointerArrow>& type) { type.Field("image", &PointerArrow::image); }

PointerArrow* PointerArrow::Create(const Rect& target, Direction direction, float offset, float distance) {
  PointerArrow* const arrow = GameObject::Spawn(templatePath, &target.Object())->Get<PointerArrow>();
  arrow->startingY = target.Height() * (1 - target.Pivot().y) + offset;
  arrow->targetY = arrow->startingY + distance;
  arrow->image->SetAnchoredPosition({0, arrow->startingY});
  arrow->Object().SetLocalAngle(AngleOf(direction));
  return arrow;
}

void PointerArrow::OnStart() {
  Tween::MoveAnchoredY(image, targetY, duration).SetEase(Ease::Linear).SetLoops(Tween::kEndless, Loop::YoYo);
}
