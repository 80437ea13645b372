#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class SkeletonView;

// Tints some slots like others, so that a beard always has the colour of the hair. The slots in `followers` take the
// tint of the most visible slot in `leaders`, and keep their own alpha.
class MatchingTint final : public Component {
 public:
  static void Describe(Description<MatchingTint>& type);

  // Tints any skeleton with these slots, such as a copy of the guest.
  void Apply(SkeletonView& skeleton) const;

  void OnLateUpdate() override;

 private:
  std::vector<std::string> leaders;
  std::vector<std::string> followers;
};
