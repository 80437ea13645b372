#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

// Gives some slots of the skeleton beside it the tint of whichever of the `leaders` shows most, and leaves their alpha
// alone: a beard takes the colour of the hair.
class MatchingTint final : public Component {
 public:
  static void Describe(Description<MatchingTint>& type);

  void OnLateUpdate() override;

 private:
  std::vector<std::string> leaders;
  std::vector<std::string> followers;
};
