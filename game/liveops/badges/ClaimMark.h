#pragma once

#include <vector>

#include "engine/objects/Component.h"

// The "!" on a button of the main screen: a press gives something now. Who knows that switches the object on and off.
// It goes when the button has been pressed, until there is something new. Of a group's marks only the first is seen.
class ClaimMark final : public Component {
 public:
  // The one on that button, if something waits there.
  static ClaimMark* On(const GameObject& button);
  // Leaves the first mark in sight that is due on these buttons, and answers it.
  static ClaimMark* ShowFirst(const std::vector<GameObject*>& buttons);

  bool IsDue() const { return !wasFollowed; }

  void OnCreated() override;
  void OnEnabled() override { wasFollowed = false; }

 private:
  void SetInSight(bool shown);

  bool wasFollowed = false;
};
