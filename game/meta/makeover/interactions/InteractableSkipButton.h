#pragma once

#include "engine/objects/Component.h"

class Button;

// Shows the skip button while a hands-on task waits for the player. This component must be on an object above the
// button, because it switches the button's object off.
class InteractableSkipButton final : public Component {
 public:
  static void Describe(Description<InteractableSkipButton>& type);

  void OnSkipClicl();
  // Disables the button if `State` is true, and enables it if `State` is false.
  void TurnOnOffButtonInterection(bool State);

  void OnEnabled() override;

 private:
  void OnShow();
  void OnHide();

  Ref<Button> SkipButton;
  bool SkipNotAllowed = false;
  int skipHideCount = 0;
};
