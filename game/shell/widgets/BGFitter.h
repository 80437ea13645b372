#pragma once

#include "engine/objects/Component.h"

class Camera;
class Rect;

// Scales a background picture so that it fills the camera's whole view.
class BGFitter final : public Component {
 public:
  static void Describe(Description<BGFitter>& type);

  void FitBackgroundImage();

 private:
  Ref<Rect> bgImageRt;
  Ref<Camera> cam;
};
