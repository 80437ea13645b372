/*
 * Takes the element's position through its canvas's camera to the screen, and from there into the
 * view of the target camera, then logs it.
 */
#include "game/meta/shelf/OverlayCanvasFollower.h"

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

REGISTER(OverlayCanvasFollower);

void OverlayCanvasFollower::Describe(Description<OverlayCanvasFollower>& type) {
  type.Field("canvasElement", &OverlayCanvasFollower::canvasElement)
      .Field("targetCamera", &OverlayCanvasFollower::targetCamera);
}

void OverlayCanvasFollower::OnUpdate() {
  if (!canvasElement) return;
  // If no camera is set, the main one is taken and kept. As long as there is none, each update
  // looks again.
  if (!targetCamera) targetCamera = Camera::Main();
  const Camera* const own = Canvas::CameraOf(canvasElement->Object());
  if (!targetCamera || !own) return;
  const Vec2 point = targetCamera->ScreenToView(own->WorldToScreen(canvasElement->Object().Position()));
  Log::Info("Viewport Position: (", point.x, ", ", point.y, ")");
}
