#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;

// Gives some slots of the skeleton beside it the tint of whichever of the `leaders` shows most, and leaves their alpha
// alone: a beard takes the colour of the hair.
class MatchingTint final : public Component {
 public:
  static void Describe(Description<MatchingTint>& type);

  // For a copy of the skeleton, too.
  void Apply(SkeletonView& skeleton) const;

  void OnLateUpdate() override;

 private:
  std::vector<std::string> leaders;
  std::vector<std::string> followers;
};
