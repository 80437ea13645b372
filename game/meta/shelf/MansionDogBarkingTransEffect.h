#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"

class Template;

NAMED_ENUM(DogBarkingAngle, Left, Right, Bottom, Top, LeftBottom, RightBottom, LeftTop, RightTop);

// Shows on which side of the screen a dog barks.
class MansionDogBarkingTransEffect final : public Component {
 public:
  static void Describe(Description<MansionDogBarkingTransEffect>& type);

  void Initialize(DogBarkingAngle dogBarkingAngle);

 private:
  // The places for the effect, in the order of DogBarkingAngle.
  std::vector<Ref<GameObject>> _particleObject;
  std::shared_ptr<const Template> woofWoofParticle;
};
