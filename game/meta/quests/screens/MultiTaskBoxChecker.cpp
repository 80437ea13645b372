/*
 * Shows progress as a text such as 1/3 and as a row of boxes with ticks. Init sets both numbers
 * and draws everything at once, whereas IncreaseValue adds one tick with an animation.
 */
#include "game/meta/quests/screens/MultiTaskBoxChecker.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(MultiTaskBoxChecker);

namespace {

constexpr float kTickGrowSeconds = 1;
constexpr float kBoxPreviewPeriod = 3;

}  // namespace

void MultiTaskBoxChecker::Boxes::Describe(Description<Boxes>& type) {
  type.Field("Box", &Boxes::Box).Field("BoxTick", &Boxes::BoxTick);
}

void MultiTaskBoxChecker::Describe(Description<MultiTaskBoxChecker>& type) {
  type.Field("RatioText", &MultiTaskBoxChecker::RatioText)
      .Field("AllBoxes", &MultiTaskBoxChecker::AllBoxes)
      .Call("Test3", &MultiTaskBoxChecker::Test3);
}

void MultiTaskBoxChecker::Init(int value, int maxValue) {
  _value = value;
  _maxValue = maxValue;
  SetBoxes();
}

void MultiTaskBoxChecker::SetBoxes() {
  ShowRatio();
  // With the value 2, the maximum 3 and five boxes, this shows boxes 0 to 2 and ticks 0 and 1.
  for (int i = 0; i < int(AllBoxes.size()); ++i) {
    if (i < _maxValue) AllBoxes[i].Box->SetActive(true);
    if (i < _value) AllBoxes[i].BoxTick->SetActive(true);
  }
}

void MultiTaskBoxChecker::ShowRatio() { RatioText->SetPlain(Format("{0}/{1}", _value, _maxValue)); }

void MultiTaskBoxChecker::IncreaseValue() {
  ++_value;
  ShowRatio();
  // The text changes at once, and SetBoxes brings the whole row up to date when the tick has
  // grown.
  DoCheckMarkScale().OnComplete(this, &MultiTaskBoxChecker::SetBoxes);
}

Tween MultiTaskBoxChecker::DoCheckMarkScale() {
  // The newest tick is at _value - 1, so values without a box must leave before the index is used.
  if (_value < 1 || _value > int(AllBoxes.size())) return {};
  const Boxes& newest = AllBoxes[_value - 1];
  newest.Box->SetActive(true);
  newest.BoxTick->SetActive(true);
  return Tween::Scale(newest.BoxTick, 1, kTickGrowSeconds).From(0).SetEase(Ease::OutBack);
}

void MultiTaskBoxChecker::Test3() {
  Tween::KillAll(this);
  Init(1, 3);
  Tween::Every(this, kBoxPreviewPeriod, &MultiTaskBoxChecker::IncreaseValue);
}
