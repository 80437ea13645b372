/*
 * Turns touches into animated clicks. A press shrinks the graphic or sets off a trigger of the
 * animator; the release decides whether the touch counts as a click and calls OnClick. UXButton
 * wraps the callback so that its own event is raised first, and BaseButton plays the release
 * animation and runs the callback after it.
 */
#include "game/minigames/shelf/BaseButton.h"

#include <utility>

#include "engine/draw/Drawable.h"
#include "engine/input/Touch.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Group.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

namespace {

constexpr float kPressedScale = 0.9f;
constexpr float kPressSeconds = 0.04f;
constexpr float kAnimatedClickSeconds = 0.075f;

}  // namespace

REGISTER(UXButton);
REGISTER(UXButtonAnimator);

void BaseButton::Describe(Description<BaseButton>& type) {
  type.Field("interactable", &BaseButton::interactable)
      .Field("normalColor", &BaseButton::normalColor)
      .Field("disabledColor", &BaseButton::disabledColor)
      .Field("graphic", &BaseButton::graphic)
      .Field("canvasGroup", &BaseButton::canvasGroup)
      .Field("animationType", &BaseButton::animationType)
      .Field("animator", &BaseButton::animator)
      .Field("pointerDownTrigger", &BaseButton::pointerDownTrigger)
      .Field("pointerUpTrigger", &BaseButton::pointerUpTrigger);
}

void BaseButton::SetInteractable(bool value) {
  interactable = value;
  graphic->SetColor(value ? normalColor : disabledColor);
  // The group takes only the alpha of the disabled colour, so an alpha of 0.5 shows the whole
  // group at half strength.
  if (canvasGroup) canvasGroup->SetAlpha(value ? 1 : disabledColor.a);
}

bool BaseButton::EnableAnimator() const { return animator->IsEnabled(); }

void BaseButton::SetEnableAnimator(bool value) {
  Log::Info("Enable property: ", value);
  animator->SetEnabled(value);
}

void BaseButton::OnPressed(const Touch&) {
  // A tween from the previous touch would write the scale together with the new one, so it is
  // brought to its end first.
  CompleteActive(tween);
  if (!interactable) return;
  if (animationType == AnimationType::Animator) {
    animator->Trigger(pointerDownTrigger);
    return;
  }
  // Unscaled time lets the button react even while the game's time scale is 0.
  tween =
      DOScale(graphic->Object(), kPressedScale, kPressSeconds, {.unscaledTime = true})->SetEasing(Ease::Type::QuadOut);
}

void BaseButton::OnReleased(const Touch& touch) {
  // The touch counts as a click only if it wasn't cancelled and ended over this button's object or
  // something below it. The result must be stored before OnClick, which reads it.
  isClickCanceled = touch.cancelled || !touch.over || !touch.over->IsBelow(Object());
  OnClick();
}

void BaseButton::OnClick(SimpleCallback callback) {
  CompleteActive(tween);
  // A cancelled click loses its callback but still plays the release animation, so the graphic
  // doesn't stay small. The flag is reset before the check below, so a disabled button doesn't
  // carry it over to a later click.
  if (std::exchange(isClickCanceled, false)) callback = nullptr;
  if (!interactable) return;
  if (animationType == AnimationType::Animator) {
    animator->Trigger(pointerUpTrigger);
    Tween::DelayedCall(kAnimatedClickSeconds, std::move(callback));
    return;
  }
  // The callback waits until the graphic is back at full size, kPressSeconds after the release.
  tween = DOScale(graphic->Object(), 1.0f, kPressSeconds, {.unscaledTime = true})
              ->SetEasing(Ease::Type::QuadIn)
              ->OnComplete(std::move(callback));
}

void UXButton::Describe(Description<UXButton>& type) { type.Base<BaseButton>().Field("onClick", &UXButton::onClick); }

void UXButton::OnClick(SimpleCallback callback) {
  // The event and the caller's callback travel as one, so a cancelled or disabled click drops
  // both.
  const auto act = [this, callback] {
    onClick.Raise();
    callback();
  };
  BaseButton::OnClick({this, act});
}

}  // namespace tilematch
