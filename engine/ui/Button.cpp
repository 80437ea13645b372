/*
 * Turns touches into clicks: a press raises OnDown and, with Act::Press, clicks at once, while
 * Act::Release waits for OnClicked. Both ways end in Click, which checks IsInteractable first.
 */
#include "engine/ui/Button.h"

REGISTER(Button);

void Button::Describe(Description<Button>& type) {
  type.Base<Control>()
      .Field("act", &Button::act)
      .Field("press", &Button::OnClick)
      .Field("down", &Button::OnDown)
      .Call("Click", &Button::Click);
}

void Button::Click() {
  if (IsInteractable() && AnnounceClick()) OnClick.Raise();
}

void Button::OnPressed(const Touch& touch) {
  Control::OnPressed(touch);
  OnDown.Raise();
  if (act == Act::Press) Click();
}

void Button::OnClicked(const Touch&) {
  if (act == Act::Release) Click();
}
