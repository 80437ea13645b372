#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Image;

// From its start until its object is deactivated, takes a picture through a round of colours.
class ColorAnimation final : public Component {
 public:
  static void Describe(Description<ColorAnimation>& type);

  void OnStart() override;

 private:
  Routine Cycle();

  std::vector<Color> _colorsToAnimate;
  Ref<Image> _image;
  float _colorLerpTime = 0.1f;
};
