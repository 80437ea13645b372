#pragma once

#include "engine/objects/Component.h"

class Camera;

NAMED_ENUM(DetectDevice, Ipad, OldMobileDevice, NewAndroidDevice, VerticalFold, MyDefault);

// Sets the camera's size according to the shape of the screen, so that a room fills it.
class CameraFitToEpisode final : public Component {
 public:
  // The largest aspect ratio (width / height) of each class of screen. `DefaultSize` belongs to `MyDefault`. Wider
  // screens than `NewAnroidDeviceSize` are `VerticalFold`.
  static constexpr float DefaultSize = 1.2f;
  static constexpr float IpadSize = 1.7f;
  static constexpr float OldMobileSize = 1.8f;
  static constexpr float NewAnroidDeviceSize = 2.4f;

  static void Describe(Description<CameraFitToEpisode>& type);
  static DetectDevice Classify(float aspect);
  static bool IsIpad();

  void SetSizeFit();

  void OnEnabled() override;

  DetectDevice DeviceType = DetectDevice::Ipad;

 private:
  float SizeFor(DetectDevice device) const;

  Ref<Camera> Cam;
  float CamSizeMyDefault = 6;
  float CamSizeNewAndroidDevice = 4.5f;
  float CamSizeOldMobileDevice = 5;
  float CamSizeVerticalFold = 4.5f;
  float CamSizeIpad = 6;
  bool isOverrideIpadScale = false;
  float overrideIpadScale = 0;
  bool CanSetOnEnable = false;
};
