#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"

class Image;

// Fades a picture from one colour to the next, again and again. Begins at its start and ends when its object is
// deactivated.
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
