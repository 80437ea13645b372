/*
 * Supplies the motions with which a panel appears and disappears, as overrides of the steps of
 * PanelPop. Opening starts a separate motion for each part, while closing puts its motions into
 * Closing(). IsJustInsideAnimation decides whether the whole body pops in or only the parts on it.
 */
#include "game/shell/widgets/IN_OUT_Pop.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Group.h"

REGISTER(IN_OUT_Pop);

namespace {

// Each step is a target scale and its seconds. These four take 0.93 seconds together and end at 1,
// so that the panel rests at its normal size.
constexpr ScaleStep kPop[] = {{1.05f, 0.2475f}, {0.98f, 0.2275f}, {1.01f, 0.2275f}, {1, 0.2275f}};
constexpr ScaleStep kButtonPop[] = {{1.05f, 0.1f}, {0.97f, 0.106f}, {1, 0.107f}};
constexpr ScaleStep kBodyOut[] = {{1.15f, 0.12f}, {0.3f, 0.08f}, {0, 0.5f}};
constexpr ScaleStep kElementOut[] = {{0, 0.15f}};
constexpr ScaleStep kInnerPartOut[] = {{0.3f, 0.08f}};
constexpr ScaleStep kCloseButtonIn[] = {{1, 0.1f}};
constexpr ScaleStep kCloseButtonBounce[] = {{0.7f, 0.05f}, {1, 0.05f}};
constexpr float kFadeInSeconds = 0.4f;
constexpr float kFadeOutSeconds = 0.2f;

}  // namespace

void IN_OUT_Pop::Describe(Description<IN_OUT_Pop>& type) {
  type.Base<PanelPop>()
      .Field("AffectableObjectDelay", &IN_OUT_Pop::AffectableObjectDelay)
      .Field("RotateObjectDelay", &IN_OUT_Pop::RotateObjectDelay)
      .Field("PopUpCanvasGroup", &IN_OUT_Pop::PopUpCanvasGroup)
      .Field("closeButton", &IN_OUT_Pop::closeButton)
      .Call("OutCloseButton", &IN_OUT_Pop::OutCloseButton);
}

void IN_OUT_Pop::OutEffectAnim() {
  Log::Info("OutEffectAnim");
  // The object has to stay active until this callback, or the closing motion could not be seen.
  AppendScaleSteps(Closing(), Object(), kBodyOut).OnComplete([this] { Object().SetActive(false); });
  if (PopUpCanvasGroup) Closing().Append(Tween::Fade(PopUpCanvasGroup, 0, kFadeOutSeconds));
  for (const Objects* const list : {&AffectableObject, &ButtonObjects, &RotateObjects}) {
    for (const Ref<GameObject>& element : *list) {
      if (element) AppendScaleSteps(Closing(), *element, kElementOut);
    }
  }
  DoBlackImageAnimOut();
  // In this mode the inner parts shrink as well, and OutSideParentObject keeps its size.
  if (IsJustInsideAnimation) return CloseInnerParts(kInnerPartOut);
  if (OutSideParentObject) AppendScaleSteps(Closing(), *OutSideParentObject, kShrink);
}

void IN_OUT_Pop::OutCloseButton() { ScaleSteps(*closeButton, kCloseButtonBounce); }

void IN_OUT_Pop::SetStartPoses() {
  if (IsButtonObjects) SetScales(ButtonObjects, {});
  for (const Ref<GameObject>& object : RotateObjects) {
    if (IsRotateObjects && object) object->SetAngle(kTurnedDegrees);
  }
}

void IN_OUT_Pop::PlayBodyEffect() {
  if (closeButton) ScaleSteps(*closeButton, kCloseButtonIn);
  // With IsJustInsideAnimation the return below skips the fade, so the group must be opaque from
  // the start.
  if (PopUpCanvasGroup) PopUpCanvasGroup->SetAlpha(IsJustInsideAnimation ? 1 : 0);
  // When the panel was last closed, its body shrank too. Now only the inner parts pop in, so restore the body's size.
  if (IsJustInsideAnimation) return Object().SetLocalScale(1);
  if (PopUpCanvasGroup) Tween::Fade(PopUpCanvasGroup, 1, kFadeInSeconds);
  ScaleSteps(Object(), kPop);
}

void IN_OUT_Pop::PopAffected(size_t index) {
  // The object is shrunk before the delay begins. Otherwise it would show at full size while it
  // waits.
  AffectableObject[index]->SetLocalScale(0);
  // Three delays for four objects, for example, do not match, so all four start without a delay.
  const bool isDelayed = AffectableObjectDelay.size() == AffectableObject.size();
  ScaleSteps(*AffectableObject[index], kPop).Prepend(isDelayed ? AffectableObjectDelay[index] : 0);
}

float IN_OUT_Pop::RotateDelay(size_t index) const {
  return RotateObjectDelay.size() == RotateObjects.size() ? RotateObjectDelay[index] : 0;
}

Routine IN_OUT_Pop::PopButton(Ref<GameObject> button) {
  co_await UnscaledSeconds(ButtonWaitFactor);
  // The button may have been destroyed during the wait, so it is checked only now.
  if (!button) co_return;
  button->SetLocalScale(0);
  ScaleSteps(*button, kButtonPop);
}
