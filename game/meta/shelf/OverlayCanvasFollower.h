#pragma once

#include "engine/objects/Component.h"

class Camera;
class Rect;

// For authors: logs in every frame where `canvasElement` is in the view of `targetCamera`.
class OverlayCanvasFollower final : public Component {
 public:
  static void Describe(Description<OverlayCanvasFollower>& type);

  void OnUpdate() override;

 private:
  Ref<Rect> canvasElement;
  Ref<Camera> targetCamera;
};
