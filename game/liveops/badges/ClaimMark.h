#pragma once

#include <vector>

#include "engine/objects/Component.h"

// The "!" on a button of the main screen: a press gives something now. Who knows that switches the object on and off.
// It goes when the button has been pressed, until there is something new. Of a group's marks only the first is seen,
// unless the group lies open before him.
class ClaimMark final : public Component {
 public:
  // The one on that button, if something waits there.
  static ClaimMark* On(const GameObject& button);
  // Answers the first mark that is due on these buttons, and leaves it alone in sight, or all that are due.
  static ClaimMark* ShowFirst(const std::vector<GameObject*>& buttons, bool showsAll = false);

  bool IsDue() const { return !wasPressed; }

  void OnCreated() override;
  void OnEnabled() override { wasPressed = false; }

 private:
  void SetInSight(bool shown);

  bool wasPressed = false;
};
