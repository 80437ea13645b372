/*
 * Draws a progress bar in equal parts, with a text such as 2/3. Init stores the maximum and builds
 * the dividers before it sets the value, because the slider's range, the fill sprite and the text
 * depend on _maxValue. SetValue jumps to a value and IncreaseValue slides to the next one; both
 * end in SetVisualState.
 */
#include "game/meta/quests/screens/TaskItemSlider.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

REGISTER(TaskItemSlider);

namespace {

constexpr float kStepSlideSeconds = 0.3f;
constexpr float kSliderPreviewPeriod = 3;

}  // namespace

void TaskItemSlider::Describe(Description<TaskItemSlider>& type) {
  using Self = TaskItemSlider;
  type.Field("FillSpriteLeft", &Self::FillSpriteLeft)
      .Field("FillSpriteCenter", &Self::FillSpriteCenter)
      .Field("Slider", &Self::Slider)
      .Field("Fill", &Self::Fill)
      .Field("DividerTemplate", &Self::DividerTemplate)
      .Field("RatioText", &Self::RatioText)
      .Call("Test2", &Self::Test2)
      .Call("Test3", &Self::Test3);
}

void TaskItemSlider::Init(int value, int maxValue) {
  _maxValue = maxValue;
  SetDividers();
  SetValue(value);
}

void TaskItemSlider::SetValue(int value) {
  _value = value;
  SetVisualState();
}

void TaskItemSlider::IncreaseValue() {
  ++_value;
  // The text changes at once, but the fill sprite waits for the end of the slide, so that a bar
  // doesn't look full too early.
  ShowRatio();
  Tween::Slide(Slider, float(_value), kStepSlideSeconds).OnComplete(this, &TaskItemSlider::SetVisualState);
}

void TaskItemSlider::SetDividers() {
  Slider->SetRange(0, float(_maxValue));
  for (const Ref<GameObject>& divider : std::exchange(dividers, {})) divider->Destroy();
  GameObject& track = *DividerTemplate->Object().Parent();
  // With a track 300 wide and a maximum of 3, step is 100 and the lines stand at 100 and 200, with
  // none at the ends. The lower bound of 1 prevents a division by zero.
  const float step = track.Get<Rect>()->Width() / float(std::max(_maxValue, 1));
  for (int k = 1; k < _maxValue; ++k) {
    GameObject& divider = DividerTemplate->Object().Copy(&track);
    divider.Get<Rect>()->SetAnchoredPosition({step * float(k), 0});
    divider.SetActive(true);
    dividers.push_back(&divider);
  }
}

void TaskItemSlider::SetVisualState() {
  Fill->SetSprite(_value == _maxValue ? FillSpriteCenter : FillSpriteLeft);
  Slider->SetValue(float(_value));
  ShowRatio();
}

void TaskItemSlider::ShowRatio() { RatioText->SetPlain(Format("{0}/{1}", _value, _maxValue)); }

void TaskItemSlider::Preview(int value, int maxValue) {
  // Stops the repeating call of an earlier preview, which would otherwise raise the value as well.
  Tween::KillAll(this);
  Init(value, maxValue);
  Tween::Every(this, kSliderPreviewPeriod, &TaskItemSlider::IncreaseValue);
}
