/*
 * Animates texts that pop up and move away. Activate sets the text and starts two tweens, one for
 * the scale and one for the position. The end of the move calls OnArrived, which deactivates the
 * object, so the move decides how long the text lives. The subclasses change single steps: another
 * easing for the growth, a tilt and a late end, or an icon with a fade.
 */
#include "game/minigames/shelf/FloatingTextBehaviour.h"

#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/kit/tween/TweenCase.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

REGISTER(FloatingTextBehaviour);

void FloatingTextBehaviour::Describe(Description<FloatingTextBehaviour>& type) {
  using Self = FloatingTextBehaviour;
  type.Field("floatingText", &Self::floatingText)
      .Field("offset", &Self::offset)
      .Field("time", &Self::time)
      .Field("easing", &Self::easing)
      .Field("scaleTime", &Self::scaleTime)
      .Field("scaleAnimationCurve", &Self::scaleAnimationCurve);
}

// Remembers the original scale, because Activate overwrites it and a reused object would otherwise
// build on the size of its last text.
void FloatingTextBehaviour::OnCreated() { defaultScale = Object().LocalScale(); }

void FloatingTextBehaviour::Activate(std::string_view text, float scale) {
  floatingText->SetText(text);
  Object().SetLocalScale(defaultScale * startScale);
  // Both tweens wait for the same delay, so the growth and the move begin together.
  ShapeGrowth(*DOScale(Object(), defaultScale * scale, scaleTime, {delay}));
  // The goal is measured from the current position, so the object must be placed before Activate.
  // With the default times, the growth ends after 0.3 seconds and the move after 1.
  DOLocalMove(Object(), Object().LocalPosition() + offset, time, {delay})
      ->SetEasing(easing)
      ->OnComplete({this, &FloatingTextBehaviour::OnArrived});
}

void FloatingTextBehaviour::OnArrived() { Object().SetActive(false); }

class FloatingTextFollowBehaviour final : public FloatingTextBehaviour {
 public:
  static void Describe(Description<FloatingTextFollowBehaviour>& type) {
    type.Base<FloatingTextBehaviour>().Field("scaleEasing", &FloatingTextFollowBehaviour::scaleEasing);
  }

 private:
  void ShapeGrowth(TweenCase& growth) const override { growth.SetEasing(scaleEasing); }

  Ease::Type scaleEasing = Ease::Type::BackOut;
};
REGISTER(FloatingTextFollowBehaviour);

// A text that appears after a delay, is a little tilted, and stays for a while at the end.
class FloatingTextHitBehaviour final : public FloatingTextBehaviour {
 public:
  static void Describe(Description<FloatingTextHitBehaviour>& type) {
    using Self = FloatingTextHitBehaviour;
    // The base type has delay and startScale but does not describe them, so they are added here.
    type.Base<FloatingTextBehaviour>()
        .Field("delay", &Self::delay)
        .Field("startScale", &Self::startScale)
        .Field("disableDelay", &Self::disableDelay)
        .Field("tilt", &Self::tilt);
  }

  void Activate(std::string_view text, float scale) override {
    // Sets the angle instead of adding to it, so tilts do not pile up on a reused object.
    Object().SetLocalAngle(Random::Range(-tilt, tilt));
    FloatingTextBehaviour::Activate(text, scale);
  }

 private:
  void OnArrived() override {
    Tween::DelayedCall(disableDelay, {this, [this] { FloatingTextBehaviour::OnArrived(); }});
  }

  float disableDelay = 0;
  float tilt = 15;
};
REGISTER(FloatingTextHitBehaviour);

// A text with an icon and a colour. It fades out while it moves.
class FloatingTextUpgradesBehaviour final : public FloatingTextBehaviour {
 public:
  static void Describe(Description<FloatingTextUpgradesBehaviour>& type) {
    using Self = FloatingTextUpgradesBehaviour;
    type.Base<FloatingTextBehaviour>()
        .Field("iconImage", &Self::iconImage)
        .Field("icon", &Self::icon)
        .Field("color", &Self::color)
        .Field("target", &Self::target);
  }

  void Activate(std::string_view text, float scale) override {
    // Must come before the base Activate, which reads the local position to work out the goal of
    // the move.
    if (target) Object().SetParent(target);
    if (iconImage) iconImage->SetSprite(icon);
    floatingText->SetColor(color);
    Group& group = Object().GetOrAdd<Group>();
    // An earlier run has left the group at 0, so it must be made opaque again.
    group.SetAlpha(1);
    // Takes as long as the move, and delay stays 0 in this class, so both end together.
    DOFade(group, 0, time)->SetEasing(Ease::Type::ExpoIn);
    FloatingTextBehaviour::Activate(text, scale);
  }

 private:
  Ref<Image> iconImage;
  SpritePtr icon;
  Color color;
  // The object that the text moves with. May be empty.
  Ref<GameObject> target;
};
REGISTER(FloatingTextUpgradesBehaviour);

}  // namespace tilematch
