/*
 * Runs a switch that shows its state with marks, a picture and a knob. A click lets the knob slide
 * over several frames, while other changes put it in place at once unless a slide is running. Set
 * also turns off the toggle that was chosen before in the same group, and raises the events last.
 */
#include "engine/ui/Toggle.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/time/Ease.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ToggleGroup.h"

REGISTER(Toggle);

namespace {

constexpr float kKnobSeconds = 0.14f;

}  // namespace

void Toggle::Describe(Description<Toggle>& type) {
  type.Base<Control>()
      .Field("on", &Toggle::on)
      .Field("alone", &Toggle::alone)
      .Field("mark", &Toggle::mark)
      .Field("offMark", &Toggle::offMark)
      .Field("onPicture", &Toggle::onPicture)
      .Field("offPicture", &Toggle::offPicture)
      .Field("knob", &Toggle::knob)
      .Field("travel", &Toggle::travel)
      .Field("change", &Toggle::OnChanged)
      .Call("SetOn", &Toggle::SetOn);
}

ToggleGroup* Toggle::GetGroup() const { return alone ? nullptr : Object().GetAbove<ToggleGroup>(); }

void Toggle::OnClicked(const Touch&) {
  const ToggleGroup* const group = GetGroup();
  // In a group that needs a choice, clicking the chosen toggle does nothing.
  if (on && group && !group->AllowsNone()) return;
  if (!AnnounceClick()) return;
  // Must be set before SetOn, or Show would put the knob at its end at once.
  sliding = true;
  SetOn(!on);
}

void Toggle::OnEnabled() {
  Control::OnEnabled();
  sliding = false;
  Show();
}

void Toggle::OnUpdate() {
  if (!sliding) return;
  // A frame of 0.035 seconds moves the share by 0.25. Clamping ends at exactly 0 or 1, which makes
  // the exact comparison below work.
  PlaceKnob(Clamp01(knobShare + (on ? 1.0f : -1.0f) * Clock::UnscaledDelta() / kKnobSeconds));
  sliding = knobShare != float(on);
}

void Toggle::Set(bool value, bool loud) {
  if (on == value) return;
  const Ref<ToggleGroup> group = GetGroup();
  const Ref<Toggle> former = group && value ? group->Chosen() : nullptr;
  // Change both toggles before any handler runs, so that handlers see the final state.
  on = value;
  if (former) former->on = false;
  if (former) former->Show();
  Show();
  if (!loud) return;
  if (former) former->OnChanged.Raise(false);
  // The former toggle's handler may have destroyed this one.
  if (IsAlive()) OnChanged.Raise(value);
  if (group) group->OnChanged.Raise(group->Index());
}

void Toggle::Show() {
  if (mark) mark->SetActive(on);
  if (offMark) offMark->SetActive(!on);
  const SpritePtr& wanted = on ? onPicture : offPicture;
  if (Image* const picture = GetImage(); picture && wanted) picture->SetSprite(wanted);
  if (!sliding) PlaceKnob(on);
}

void Toggle::PlaceKnob(float share) {
  // Keeps the share before easing, so that OnUpdate can add even steps. Shares 0 and 1 lie at
  // -travel and travel.
  knobShare = share;
  if (knob)
    knob->SetAnchoredPosition({Lerp(-travel, travel, Eased(Ease::InOutQuad, share)), knob->AnchoredPosition().y});
}
