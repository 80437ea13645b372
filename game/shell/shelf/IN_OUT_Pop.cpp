/*
 * Fills in the steps that PanelPop leaves to its subclasses: the starting poses, the pops of the
 * body, elements and buttons, and the closing. Closing normally ends in FinishClosing, which runs
 * the callback and switches the objects off. PopOnOffHelper ties this to an object's own state:
 * enabling it opens the panel and disabling it closes the panel.
 */
#include "game/shell/shelf/IN_OUT_Pop.h"

#include "engine/objects/GameObject.h"

namespace CafePass {

// In templates this class is called "CafePass::IN_OUT_Pop", because "IN_OUT_Pop" is the class in game/shell/widgets/.
[[maybe_unused]] static const bool kRegistered =
    TypeInfo::Register("CafePass::IN_OUT_Pop", typeid(IN_OUT_Pop), &TypeOf<IN_OUT_Pop>);
REGISTER(PopOnOffHelper);

namespace {

// One beat is the length of a step in the larger pops: the body takes 4 beats, or 0.75 seconds,
// and an element 6 beats, or 1.125 seconds.
constexpr float kBeat = 0.1875f;
constexpr ScaleStep kBodyPop[] = {{1.15f, kBeat}, {0.9f, kBeat}, {1.05f, kBeat}, {1, kBeat}};
constexpr ScaleStep kMildBodyPop[] = {{1.03f, 0.1f}, {1, 0.1f}, {1.01f, 0.1f}, {1, 0.1f}};
constexpr ScaleStep kElementPop[] = {{1.1f, kBeat},  {0.95f, kBeat}, {1.05f, kBeat},
                                     {0.97f, kBeat}, {1.01f, kBeat}, {1, kBeat}};
constexpr ScaleStep kButtonPop[] = {{1.05f, 0.08f}, {0.95f, 0.1f}, {1.02f, 0.105f}, {0.99f, 0.106f}, {1, 0.106f}};
constexpr ScaleStep kInnerPartOut[] = {{1.15f, 0.03f}, {0.3f, 0.08f}};

}  // namespace

void IN_OUT_Pop::Describe(Description<IN_OUT_Pop>& type) {
  type.Base<PanelPop>().Field("popUpAnimationType", &IN_OUT_Pop::popUpAnimationType);
}

void IN_OUT_Pop::OutEffectAnim() {
  if (PlayPopUpSound) DoBlackImageAnimOut();
  // Only the inner parts close in this case. FinishClosing isn't attached, so this method leaves
  // the panel's object active.
  if (IsJustInsideAnimation) return CloseInnerParts(kInnerPartOut);
  ShrinkAndFade(Object(), kShrink).OnComplete(this, &IN_OUT_Pop::FinishClosing);
  if (OutSideParentObject) AppendScaleSteps(Closing(), *OutSideParentObject, kShrink);
}

void IN_OUT_Pop::SetStartPoses() {
  if (IsButtonObjects) SetScales(ButtonObjects, kHalfSize);
  for (const Ref<GameObject>& object : RotateObjects) {
    if (IsRotateObjects && object) object->SetLocalAngle(kTurnedDegrees);
  }
}

void IN_OUT_Pop::PlayBodyEffect() {
  if (IsJustInsideAnimation) return;
  const bool isMild = popUpAnimationType == PopUpAnimationType::MILD_SCALE;
  // The mild pop only swells to 1.03, so it must begin at full size; otherwise its first step
  // would be a large jump in scale.
  if (isMild) Object().SetLocalScale(1);
  ScaleSteps(Object(), isMild ? kMildBodyPop : kBodyPop);
}

void IN_OUT_Pop::PopAffected(size_t index) { ScaleSteps(*AffectableObject[index], kElementPop); }

Routine IN_OUT_Pop::PopButton(Ref<GameObject> button) {
  ScaleSteps(*button, kButtonPop);
  // The wait is independent of the pop, which lasts about 0.5 seconds. With a shorter
  // ButtonWaitFactor this routine ends while the button is still moving.
  co_await UnscaledSeconds(ButtonWaitFactor);
}

void IN_OUT_Pop::FinishClosing() {
  // Runs a copy, so the action can call SetCloseAction without replacing the callback that is
  // being run. CloseAction isn't cleared, so it runs again at the next closing unless it is
  // replaced.
  const Callback<> action = CloseAction;
  action();
  Object().SetActive(false);
  if (OutSideParentObject) OutSideParentObject->SetActive(false);
}

void PopOnOffHelper::Describe(Description<PopOnOffHelper>& type) { type.Field("instance", &PopOnOffHelper::instance); }

void PopOnOffHelper::OnEnabled() {
  // The panel switches itself off in FinishClosing, so it has to be active again before the
  // opening animation starts.
  instance->Object().SetActive(true);
  instance->InAnimation();
}

void PopOnOffHelper::OnDisabled() {
  // The panel may already be gone when this object is disabled.
  if (instance) instance->OutEffectAnim();
}

}  // namespace CafePass
