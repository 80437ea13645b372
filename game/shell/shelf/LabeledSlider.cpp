/*
 * Keeps a label in step with a slider by listening to the slider's OnChanged, the same event that
 * AddListener offers to other code.
 */
#include "game/shell/shelf/LabeledSlider.h"

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

REGISTER(LabeledSlider);

void LabeledSlider::Describe(Description<LabeledSlider>& type) {
  type.Field("Slider", &LabeledSlider::Slider).Field("Value", &LabeledSlider::Value);
}

void LabeledSlider::AddListener(const Callback<float>& listener) { Slider->OnChanged.Add(this, listener); }

void LabeledSlider::OnStart() {
  // Shows the starting value, so the label is right before the first change.
  Value->SetText(FormatLocal("{0}", Slider->Value()));
  Slider->OnChanged.Add(this, [this](float value) { Value->SetText(Format("{0}", value)); });
}
