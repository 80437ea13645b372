#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Canvas;

// Scales a canvas according to the shape of the screen, so that it fits tablets, phones and foldable devices.
class AutoCanvasLevelScreen final : public Component {
 public:
  enum class DetectDevice { Ipad, OldMobileDevice, NewAndroidDevice, VerticalFold, MyDefault };

  // The greatest ratio of width to height for each kind of device.
  static constexpr float DefaultSize = 1.2f;
  static constexpr float IpadSize = 1.7f;
  static constexpr float OldMobileSize = 1.8f;
  static constexpr float NewAnroidDeviceSize = 2.4f;

  static void Describe(Description<AutoCanvasLevelScreen>& type);
  static DetectDevice DeviceOf(float aspect);
  static bool IsIpad();

  bool DetectIsLowerDevice() const { return deviceMem < deviceMemNeeded; }
  void SetScreenForLowerDevice();

  void OnCreated() override { Fit(); }
  void OnEnabled() override { Fit(); }

  DetectDevice DeviceType = DetectDevice::Ipad;

 private:
  void Fit();
  float ShareOfHeight() const;

  Ref<Canvas> MyCanvasScaller;
  bool IsCanvasMatchingAllowed = false;
  bool isSetOnEnable = true;
  bool isOverrideIpadScale = false;
  float overrideIpadScale = 0;
  int deviceMem = 0;
  int deviceMemNeeded = 0;
  Vec2 reference{1920, 1080};
};
