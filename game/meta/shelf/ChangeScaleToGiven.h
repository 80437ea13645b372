#pragma once

#include "engine/objects/Component.h"

// Gives its object an authored scale when it is called.
class ChangeScaleToGiven final : public Component {
 public:
  static void Describe(Description<ChangeScaleToGiven>& type);

  void SetScale();

 private:
  Vec3 scale = Vec3::All(1);
};
