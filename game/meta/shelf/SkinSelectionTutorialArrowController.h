#pragma once

#include "engine/objects/Component.h"

class Image;

// An arrow that keeps pointing. Field: image.
class SkinSelectionTutorialArrowController final : public Component {
 public:
  static void Describe(Description<SkinSelectionTutorialArrowController>& type);

  // Degrees, clockwise.
  void ShowArrow(float rotation);
  void HideArrow();
  void Clear() { HideArrow(); }

 private:
  Ref<Image> image;
};
