#pragma once

#include "engine/objects/Component.h"

// Sets its object's scale to the value in the field `scale` when SetScale is called.
class ChangeScaleToGiven final : public Component {
 public:
  static void Describe(Description<ChangeScaleToGiven>& type);

  void SetScale();

 private:
  Vec3 scale = Vec3::All(1);
};
