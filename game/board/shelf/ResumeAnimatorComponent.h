#pragma once

#include <string>

#include "engine/objects/Component.h"

// When an object is switched off and on again, continues its animation where it was. List this component after the
// Animator.
class ResumeAnimatorComponent final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUseEnded() override { state.clear(); }

 private:
  std::string state;
  float seconds = 0;
};
