#pragma once

#include <string>

#include "engine/objects/Component.h"

// Opens the list of our other games; hidden from new players and offline. Field: popup, where it sits.
class MoreAppsButton final : public Component {
 public:
  static void Describe(Description<MoreAppsButton>& type);

  void OnMoreAppButtonClick();

  void OnEnabled() override;

 private:
  std::string popup;
};
