/*
 * Both OnUpdate methods poll the first touch and react in the frame in which it begins, so a
 * finger that stays down doesn't raise the event again.
 */
#include "game/shell/widgets/TouchDetectors.h"

#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"

REGISTER(OutsideClickButton);
REGISTER(NextElement);
REGISTER(InputTouchDetector);

namespace {

bool HasFirstTouchBegun() { return !Input::Touches().empty() && Input::Touches().front().phase == Touch::Phase::Began; }

}  // namespace

void OutsideClickButton::Describe(Description<OutsideClickButton>& type) {
  type.Field("onClick", &OutsideClickButton::onClick);
}

void OutsideClickButton::OnUpdate() {
  const GameObject* const selected = Input::Selected();
  // If nothing is selected, the touch counts as outside.
  if (HasFirstTouchBegun() && !(selected && selected->IsBelow(Object()))) onClick.Raise();
}

void InputTouchDetector::OnUpdate() {
  if (HasFirstTouchBegun()) actionToCallOnInputDetection.Raise();
}
