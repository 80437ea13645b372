/*
 * Derives a canvas's reference size from the aspect ratio of the main camera. Fit runs on creation
 * and again on each enabling: DeviceOf sorts the aspect into a class, and ShareOfHeight gives that
 * class its weight between fitting the width and fitting the height. SetScreenForLowerDevice
 * stores a narrower reference before it fits, so later runs of Fit keep using it.
 */
#include "game/hud/shelf/AutoCanvasLevelScreen.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/objects/Description.h"
#include "engine/ui/Canvas.h"

REGISTER(AutoCanvasLevelScreen);

using enum AutoCanvasLevelScreen::DetectDevice;

namespace {

constexpr Vec2 kLowerReference{1280, 1080};
constexpr float kIpadMatch = 0.25f;
constexpr float kOldMobileMatch = 0.3f;
constexpr float kFoldMatch = 0.5f;

}  // namespace

void AutoCanvasLevelScreen::Describe(Description<AutoCanvasLevelScreen>& type) {
  using Self = AutoCanvasLevelScreen;
  type.Field("MyCanvasScaller", &Self::MyCanvasScaller)
      .Field("IsCanvasMatchingAllowed", &Self::IsCanvasMatchingAllowed)
      .Field("isSetOnEnable", &Self::isSetOnEnable)
      .Field("isOverrideIpadScale", &Self::isOverrideIpadScale)
      .Field("overrideIpadScale", &Self::overrideIpadScale)
      .Field("deviceMem", &Self::deviceMem)
      .Field("deviceMemNeeded", &Self::deviceMemNeeded);
}

// The limits are inclusive and must be tested in ascending order. For example, 4:3 (1.33) gives
// Ipad, 16:9 (1.78) OldMobileDevice and 20:9 (2.22) NewAndroidDevice.
AutoCanvasLevelScreen::DetectDevice AutoCanvasLevelScreen::DeviceOf(float aspect) {
  if (aspect <= DefaultSize) return MyDefault;
  if (aspect <= IpadSize) return Ipad;
  if (aspect <= OldMobileSize) return OldMobileDevice;
  return aspect <= NewAnroidDeviceSize ? NewAndroidDevice : VerticalFold;
}

bool AutoCanvasLevelScreen::IsIpad() { return Camera::Main() && DeviceOf(Camera::Main()->Aspect()) == Ipad; }

void AutoCanvasLevelScreen::SetScreenForLowerDevice() {
  reference = kLowerReference;
  MyCanvasScaller->SetReference(reference);
  Fit();
}

void AutoCanvasLevelScreen::Fit() {
  if (!Camera::Main()) return;
  const float aspect = Camera::Main()->Aspect();
  DeviceType = DeviceOf(aspect);
  // DeviceType is already updated here, even if the canvas itself must stay as it is.
  if (!IsCanvasMatchingAllowed) return;
  MyCanvasScaller->SetMatch(Canvas::Match::Both);
  if (DeviceType == NewAndroidDevice) return MyCanvasScaller->SetReference(reference);
  // Use a reference height between the one that matches the screen's width and the one that matches its height: their
  // weighted geometric mean.
  const float share = ShareOfHeight();
  // With a reference of 1920 x 1080, an aspect of 1.6 and a share of 0.25, the width asks for a
  // height of 1200 and the result is about 1169. A share of 1 gives exactly reference.y.
  const float height = std::pow(reference.x / aspect, 1 - share) * std::pow(reference.y, share);
  MyCanvasScaller->SetReference({height * aspect, height});
}

float AutoCanvasLevelScreen::ShareOfHeight() const {
  if (DeviceType == Ipad) return isOverrideIpadScale ? overrideIpadScale : kIpadMatch;
  if (DeviceType == OldMobileDevice) return kOldMobileMatch;
  return DeviceType == VerticalFold ? kFoldMatch : 1;
}
