#pragma once

#include "engine/objects/Component.h"

class Camera;
class Rect;

// Scales a background so that it covers all that the camera sees.
class BGFitter final : public Component {
 public:
  static void Describe(Description<BGFitter>& type);

  void FitBackgroundImage();

 private:
  Ref<Rect> bgImageRt;
  Ref<Camera> cam;
};
