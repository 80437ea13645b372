/*
 * Sets the camera's size from the screen's aspect when the object is created and again on
 * Device::OnChanged.
 */
#include "game/minigames/tray/screen/CameraFitWidth.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"

REGISTER(CameraFitWidth);

void CameraFitWidth::Describe(Description<CameraFitWidth>& type) {
  type.Field("initialSize", &CameraFitWidth::initialSize)
      .Field("targetAspect", &CameraFitWidth::targetAspect)
      .Field("leastView", &CameraFitWidth::leastView);
}

void CameraFitWidth::OnCreated() {
  Device::OnChanged.Add(this, &CameraFitWidth::Fit);
  Fit();
}

void CameraFitWidth::Fit() {
  Camera& camera = *Object().Get<Camera>();
  const float halfWidth = std::max(initialSize * targetAspect, leastView.x / 2);
  // The size is half the visible height, so half the width is divided by the aspect. With 11.04 *
  // 0.562 = 6.2, an aspect of 0.5 gives 12.4 and one of 0.75 gives 8.3, unless leastView needs
  // more.
  camera.SetSize(std::max(halfWidth / camera.Aspect(), leastView.y / 2));
}
