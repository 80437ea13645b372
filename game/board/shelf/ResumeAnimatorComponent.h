#pragma once

#include <string>

#include "engine/objects/Component.h"

// Lets the animator of its object go on where it was when the object is switched off and on.
// List it after the animator, which keeps its parameters by itself.
class ResumeAnimatorComponent final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUseEnded() override { state.clear(); }

 private:
  std::string state;
  float seconds = 0;
};
