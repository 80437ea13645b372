#pragma once

#include <string>

#include "engine/objects/Component.h"

// Opens the list of our other games. Hidden from new players and without a network. Field: popup, the name of the
// window that contains the button, for analytics.
class MoreAppsButton final : public Component {
 public:
  static void Describe(Description<MoreAppsButton>& type);

  void OnMoreAppButtonClick();

  void OnEnabled() override;

 private:
  std::string popup;
};
