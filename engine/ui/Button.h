#pragma once

#include "engine/objects/Calls.h"
#include "engine/ui/Control.h"

// Acts when a finger lifts over it, or with Act::Press when one comes down. A touch that becomes a drag of a Scroll
// around it is no click.
class Button : public Control {
 public:
  NAMED_ENUM_IN_CLASS(Act, Release, Press);

  static void Describe(Description<Button>& type);

  // As a finger would: nothing happens unless it is interactable.
  void Click();

  // The template's "press" and "down". Clear removes what code added, never what the template wired.
  Calls<> OnClick;
  Calls<> OnDown;

  void OnPressed(const Touch& touch) override;
  void OnClicked(const Touch& touch) override;

 private:
  Act act = Act::Release;
};
