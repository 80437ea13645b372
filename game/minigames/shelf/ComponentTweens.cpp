/*
 * Ties the generic ComponentTween to four properties: the alpha of a Group, the scale and the
 * angles of a GameObject, and the anchored position of a Rect. Each class supplies just a getter
 * and a setter, and leaves the rest to the base.
 */
#include "engine/math/Vec.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "game/minigames/kit/tween/ComponentTween.h"

namespace tilematch {

class DoFadeTween final : public ComponentTween<Group, float> {
  float TargetValue() const override { return TargetComponent().Alpha(); }
  void SetTargetValue(float value) override { TargetComponent().SetAlpha(value); }
};
REGISTER(DoFadeTween);

class DoScaleTween final : public ComponentTween<GameObject, Vec3> {
  Vec3 TargetValue() const override { return TargetComponent().LocalScale(); }
  void SetTargetValue(Vec3 value) override { TargetComponent().SetLocalScale(value); }
};
REGISTER(DoScaleTween);

// Works on the local angles as three plain numbers, relative to the parent and not to the world.
class DoRotateTween final : public ComponentTween<GameObject, Vec3> {
  Vec3 TargetValue() const override { return TargetComponent().LocalAngles(); }
  void SetTargetValue(Vec3 value) override { TargetComponent().SetLocalAngles(value); }
};
REGISTER(DoRotateTween);

class DoAnchoredPositionTween final : public ComponentTween<Rect, Vec2> {
  Vec2 TargetValue() const override { return TargetComponent().AnchoredPosition(); }
  void SetTargetValue(Vec2 value) override { TargetComponent().SetAnchoredPosition(value); }
};
REGISTER(DoAnchoredPositionTween);

}  // namespace tilematch
