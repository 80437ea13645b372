#pragma once

#include <vector>

#include "engine/objects/Component.h"

// The "!" on a button of the main screen. Other classes activate its object while the player can claim something there.
// A press on the button hides the mark until there is something new. In a group of buttons, only one mark is visible at
// a time; see ShowFirst.
class ClaimMark final : public Component {
 public:
  // Returns the mark on this button, or null if there is nothing to claim.
  static ClaimMark* On(const GameObject& button);
  // Returns the first mark whose button the player has not pressed yet, or null. Hides all other marks on these
  // buttons. With `showsAll`, shows every mark whose button is not pressed yet.
  static ClaimMark* ShowFirst(const std::vector<GameObject*>& buttons, bool showsAll = false);

  bool IsDue() const { return !wasPressed; }

  void OnCreated() override;
  void OnEnabled() override { wasPressed = false; }

 private:
  void SetInSight(bool shown);

  bool wasPressed = false;
};
