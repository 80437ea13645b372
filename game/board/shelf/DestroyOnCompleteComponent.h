#pragma once

#include "engine/objects/Component.h"

// Destroys its object `destroyTime` seconds after the object was created. Time in the background counts too.
class DestroyOnCompleteComponent final : public Component {
 public:
  static void Describe(Description<DestroyOnCompleteComponent>& type);

  void OnCreated() override;
  void OnUpdate() override;

  float destroyTime = 0;

 private:
  double awakeTime = 0;
};
