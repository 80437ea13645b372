#pragma once

#include <string>

#include "engine/objects/Component.h"

// Switches the Animator on the same object off while it is in the state `cullingStateName`.
class CharIdleCullingStateMachineBehaviour final : public Component {
 public:
  static void Describe(Description<CharIdleCullingStateMachineBehaviour>& type);

  void OnCreated() override;

 private:
  std::string cullingStateName;
};
