/*
 * Runs the opening as one routine and the closing as tween sequences. InAnimation stops any
 * closing, puts the parts into their start poses and starts StartInEffect, which dims the
 * background, lets the subclass animate the body and then works through the lists with short
 * unscaled waits. Subclasses supply the poses, the body effect and the pops. The sequences of
 * ShrinkAndFade and CloseInnerParts are recorded in `closings`, so that reopening the panel can
 * stop them.
 */
#include "game/shell/widgets/PanelPop.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"

namespace {

constexpr float kDimSeconds = 0.5f;
constexpr float kFirstWait = 0.01f;
constexpr float kSpinSeconds = 0.2f;
constexpr ScaleStep kSpinOut[] = {{1.3f, 0.1975f}};
constexpr ScaleStep kSpinRest[] = {
    {0.95f, 0.1875f}, {1.05f, 0.1875f}, {0.97f, 0.1875f}, {1.01f, 0.1875f}, {1, 0.1875f}};
constexpr ScaleStep kInnerPart[] = {{1.1f, 0.2f}, {1, 0.15f}};
constexpr ScaleStep kOuterFrame[] = {{1.15f, 0.2f}, {1, 0.13f}};

}  // namespace

void PanelPop::Describe(Description<PanelPop>& type) {
  type.Field("PlayPopUpSound", &PanelPop::PlayPopUpSound)
      .Field("IsAffectedObjects", &PanelPop::IsAffectedObjects)
      .Field("AffectableObject", &PanelPop::AffectableObject)
      .Field("IsRotateObjects", &PanelPop::IsRotateObjects)
      .Field("RotateObjects", &PanelPop::RotateObjects)
      .Field("IsButtonObjects", &PanelPop::IsButtonObjects)
      .Field("ButtonObjects", &PanelPop::ButtonObjects)
      .Field("IsJustInsideAnimation", &PanelPop::IsJustInsideAnimation)
      .Field("JustInsideAnimation", &PanelPop::JustInsideAnimation)
      .Field("OutSideParentObject", &PanelPop::OutSideParentObject)
      .Field("BlackBG", &PanelPop::BlackBG)
      .Field("WaitFactor", &PanelPop::WaitFactor)
      .Field("ButtonWaitFactor", &PanelPop::ButtonWaitFactor)
      .Field("BGEndAplhaValuew", &PanelPop::BGEndAplhaValuew)
      .Field("canvasGroup", &PanelPop::canvasGroup)
      .Call("InAnimation", &PanelPop::InAnimation)
      .Call("OutEffectAnim", &PanelPop::OutEffectAnim)
      .Call("DoBlackImageAnimIn", &PanelPop::DoBlackImageAnimIn)
      .Call("DoBlackImageAnimOut", &PanelPop::DoBlackImageAnimOut);
}

void PanelPop::InAnimation() {
  // A sequence left over from CloseInnerParts would go on fading the reopened panel and then
  // deactivate it. The exchange also empties the list.
  for (const Tween& closing : std::exchange(closings, {})) closing.Kill();
  if (PlayPopUpSound && IsAffectedObjects) SetScales(AffectableObject, {});
  if (IsJustInsideAnimation) SetScales(JustInsideAnimation, {});
  if (IsRotateObjects) SetScales(RotateObjects, {});
  if (OutSideParentObject) OutSideParentObject->SetLocalScale(kHalfSize);
  SetStartPoses();
  // The earlier run is stopped before the new one starts, so that two routines don't animate the
  // same parts.
  InEffect.Stop();
  InEffect = Run(StartInEffect());
}

void PanelPop::DoBlackImageAnimIn() {
  if (!BlackBG) return;
  BlackBG->SetTakesTouches(true);
  Tween::Fade(BlackBG, BGEndAplhaValuew, kDimSeconds);
}

void PanelPop::DoBlackImageAnimOut() {
  if (!BlackBG) return;
  // Touches are given up at once and not after the fade of half a second.
  BlackBG->SetTakesTouches(false);
  Tween::Fade(BlackBG, 0, kDimSeconds);
}

bool PanelPop::IsShown(const Ref<GameObject>& object) { return object && object->IsActiveInTree(); }

void PanelPop::SetScales(const Objects& objects, Vec3 scale) {
  for (const Ref<GameObject>& object : objects) {
    if (object) object->SetLocalScale(scale);
  }
}

Group& PanelPop::CanvasGroup() {
  if (!canvasGroup) canvasGroup = &Object().GetOrAdd<Group>();
  return *canvasGroup;
}

Tween PanelPop::Closing() { return closings.emplace_back(Tween::Sequence(this)); }

Tween PanelPop::ShrinkAndFade(GameObject& object, std::span<const ScaleStep> steps) {
  // The fade joins the last step and lasts as long. With kShrink the object grows to 1.15 in 0.12
  // seconds, then shrinks to 0.3 while the panel fades, both in 0.08 seconds. `steps` must not be
  // empty, because its last element is read.
  return AppendScaleSteps(Closing(), object, steps).Join(Tween::Fade(CanvasGroup(), 0, steps.back().seconds));
}

void PanelPop::CloseInnerParts(std::span<const ScaleStep> steps) {
  for (const Ref<GameObject>& part : JustInsideAnimation) {
    // Every shown part gets a sequence of its own with the same steps, and each of them
    // deactivates the whole panel when it completes.
    if (IsShown(part)) ShrinkAndFade(*part, steps).OnComplete([this] { Object().SetActive(false); });
  }
}

Routine PanelPop::StartInEffect() {
  DoBlackImageAnimIn();
  PlayBodyEffect();
  co_await UnscaledSeconds(kFirstWait);
  // ShrinkAndFade leaves the group at alpha 0, so a reopened panel would stay invisible without
  // this.
  CanvasGroup().SetAlpha(1);
  for (size_t i = 0; IsAffectedObjects && i < AffectableObject.size(); ++i) {
    if (!IsShown(AffectableObject[i])) continue;
    PopAffected(i);
    co_await UnscaledSeconds(WaitFactor);
    // This isn't awaited, so the next element pops while this one is still spinning.
    SpinIn(i);
  }
  for (const Ref<GameObject>& button : ButtonObjects) {
    // Here the routine is awaited: the next button starts when PopButton has ended for this one.
    if (IsButtonObjects && IsShown(button)) co_await PopButton(button);
  }
  for (const Ref<GameObject>& part : JustInsideAnimation) {
    if (!IsJustInsideAnimation || !IsShown(part)) continue;
    ScaleSteps(*part, kInnerPart);
    co_await UnscaledSeconds(WaitFactor);
  }
  if (!OutSideParentObject) co_return;
  OutSideParentObject->SetActive(true);
  ScaleSteps(*OutSideParentObject, kOuterFrame);
}

void PanelPop::SpinIn(size_t index) {
  // RotateObjects may be shorter than AffectableObject. Elements without a partner pop without a
  // spin.
  if (!IsRotateObjects || index >= RotateObjects.size() || !IsShown(RotateObjects[index])) return;
  GameObject& object = *RotateObjects[index];
  const Tween spin = ScaleSteps(object, kSpinOut).Join(Tween::Turn(object, Vec3(), kSpinSeconds));
  // Prepend puts the delay in front of the whole sequence, although it is added last.
  AppendScaleSteps(spin, object, kSpinRest).Prepend(RotateDelay(index));
}
