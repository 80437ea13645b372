/*
 * Keeps a label and two optional pictures in step with a toggle. At start it finds what the
 * template left out, subscribes to the toggle and applies the current state once by hand. From
 * then on each change goes through the same handler.
 */
#include "game/shell/shelf/ToggleTextColorChanger.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Toggle.h"

REGISTER(ToggleTextColorChanger);

namespace {

constexpr float kColorFadeSeconds = 0.1f;

}  // namespace

void ToggleTextColorChanger::Describe(Description<ToggleTextColorChanger>& type) {
  type.Field("Toggle", &ToggleTextColorChanger::Toggle)
      .Field("TargetText", &ToggleTextColorChanger::TargetText)
      .Field("OnColor", &ToggleTextColorChanger::OnColor)
      .Field("OffColor", &ToggleTextColorChanger::OffColor)
      .Field("OnMaterial", &ToggleTextColorChanger::OnMaterial)
      .Field("OffMaterial", &ToggleTextColorChanger::OffMaterial)
      .Field("selectedImg", &ToggleTextColorChanger::selectedImg)
      .Field("unselectedImg", &ToggleTextColorChanger::unselectedImg);
}

void ToggleTextColorChanger::OnStart() {
  if (!Toggle) Toggle = Object().Get<::Toggle>();
  if (!TargetText) TargetText = Object().GetFirstBelow<Text>();
  Toggle->OnChanged.Add(this, &ToggleTextColorChanger::OnValueChanged);
  // Subscribing alone reports only later changes, so the state that the toggle already has is
  // applied here.
  OnValueChanged(Toggle->IsOn());
  if (selectedImg) selectedImg->SetEnabled(true);
  if (unselectedImg) unselectedImg->SetEnabled(true);
}

void ToggleTextColorChanger::OnValueChanged(bool isOn) {
  if (!OnMaterial.name.empty() && !OffMaterial.name.empty())
    TargetText->SetStyle((isOn ? OnMaterial : OffMaterial).name);
  TargetText->SetColor(isOn ? OnColor : OffColor);
  // The two fades run in opposite directions, so one picture replaces the other. Unscaled time
  // keeps them running while the game is paused.
  if (selectedImg) Tween::Fade(selectedImg, isOn ? 1 : 0, kColorFadeSeconds).SetUnscaled();
  if (unselectedImg) Tween::Fade(unselectedImg, isOn ? 0 : 1, kColorFadeSeconds).SetUnscaled();
}
