#pragma once

#include "engine/objects/Component.h"

class Button;

// Shows the skip button while a hands-on task waits for the player. It lies above the button, which it switches.
class InteractableSkipButton final : public Component {
 public:
  static void Describe(Description<InteractableSkipButton>& type);

  void OnSkipClicl();
  // True refuses the skip.
  void TurnOnOffButtonInterection(bool State);

  void OnEnabled() override;

 private:
  void OnShow();
  void OnHide();

  Ref<Button> SkipButton;
  bool SkipNotAllowed = false;
  int skipHideCount = 0;
};
