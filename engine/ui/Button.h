#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

// A button that acts when a finger lifts over it, or with Act::Press as soon as a finger comes down. If the touch
// becomes a drag of a Scroll around the button, it isn't a click.
class Button : public Control {
 public:
  NAMED_ENUM_IN_CLASS(Act, Release, Press);

  static void Describe(Description<Button>& type);

  // Does what a finger's click does, so nothing happens if the button isn't interactable.
  void Click();

  // The template's "press" and "down". Clear() removes only handlers that code has added, never the calls in the
  // template.
  Calls<> OnClick;
  Calls<> OnDown;

  void OnPressed(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;

 private:
  Act act = Act::Release;
};
