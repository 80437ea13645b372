/*
 * Runs a switch with a sliding knob. A touch that ends normally calls Toggle, and SetState then
 * stores the state, tells the listeners and starts the slide, after which Settle fixes the place
 * and the colours. Init and SetStateImmediately go to Settle without a slide. Init must come
 * first, because it measures how far the knob can move.
 */
#include "game/minigames/shelf/SmartToggle.h"

#include "engine/draw/Drawable.h"
#include "engine/input/Touch.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Rect.h"
#include "game/minigames/kit/tween/Ease.h"
#include "game/minigames/kit/tween/TweenShortcuts.h"

namespace tilematch {

REGISTER(SmartToggle);

void SmartToggle::Describe(Description<SmartToggle>& type) {
  type.Field("defaultState", &SmartToggle::defaultState)
      .Field("movableElement", &SmartToggle::movableElement)
      .Field("enableText", &SmartToggle::enableText)
      .Field("disableText", &SmartToggle::disableText)
      .Field("icon", &SmartToggle::icon)
      .Field("activeOnTextColor", &SmartToggle::activeOnTextColor)
      .Field("activeOffTextColor", &SmartToggle::activeOffTextColor)
      .Field("disabledTextColor", &SmartToggle::disabledTextColor);
}

void SmartToggle::OnCreated() {
  // A caller may have chosen a state through Init already, and defaultState must not replace it.
  if (!isInited) Init(defaultState);
}

void SmartToggle::OnReleased(const Touch& touch) {
  if (!touch.cancelled) Toggle();
}

void SmartToggle::Init(bool newState) {
  // A switch 100 wide with a knob 40 wide gives 30, so the knob rests at -30 or 30.
  offsetValue = (Object().Get<Rect>()->Width() - movableElement->Width()) / 2;
  state = newState;
  isInited = true;
  Settle();
}

void SmartToggle::SetState(bool newState) {
  Log::Info("Toggle. Current state: ", state, "  new state: ", newState);
  if (isBusy && newState == state) return;
  isBusy = true;
  state = newState;
  OnStateChanged.Raise(newState);
  // Ends a slide that is still running, so that two tweens do not pull at the same knob.
  KillActive(animationTweenCase);
  // KnobPlace reads the state, so the new one must be stored before this. Unscaled time lets the
  // knob move while game time is stopped.
  animationTweenCase = DOAnchoredPosition(*movableElement, KnobPlace(), 0.1f, {.unscaledTime = true});
  animationTweenCase->SetEasing(Ease::Type::CubicOut)->OnComplete({this, &SmartToggle::Settle});
}

void SmartToggle::SetStateImmediately(bool newState) {
  if (newState == state) return;
  KillActive(animationTweenCase);
  OnStateChanged.Raise(newState);
  state = newState;
  Settle();
}

void SmartToggle::Settle() {
  isBusy = false;
  movableElement->SetAnchoredPosition(KnobPlace());
  const Color active = state ? activeOnTextColor : activeOffTextColor;
  enableText->SetColor(state ? active : disabledTextColor);
  disableText->SetColor(state ? disabledTextColor : active);
  if (icon) icon->SetColor(active);
  if (Drawable* const knob = movableElement->Object().Get<Drawable>()) knob->SetColor(active);
}

}  // namespace tilematch
