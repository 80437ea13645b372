#pragma once

#include <string>

#include "engine/objects/Component.h"

// Rests the Animator beside it while that is in the state "cullingStateName".
class CharIdleCullingStateMachineBehaviour final : public Component {
 public:
  static void Describe(Description<CharIdleCullingStateMachineBehaviour>& type);

  void OnCreated() override;

 private:
  std::string cullingStateName;
};
