#pragma once

#include "engine/objects/Component.h"

// Destroys its object when it has lived for `destroyTime` seconds of real time.
class DestroyOnCompleteComponent final : public Component {
 public:
  static void Describe(Description<DestroyOnCompleteComponent>& type);

  void OnCreated() override;
  void OnUpdate() override;

  float destroyTime = 0;

 private:
  double awakeTime = 0;
};
