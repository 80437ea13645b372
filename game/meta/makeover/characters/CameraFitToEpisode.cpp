/*
 * Sorts the screen's aspect ratio into a class and gives the camera the size set for that class.
 * `SetSizeFit` does both steps. It runs by itself only when the component is enabled with
 * `CanSetOnEnable` set; otherwise something has to call it.
 */
#include "game/meta/makeover/characters/CameraFitToEpisode.h"

#include "engine/draw/Camera.h"

REGISTER(CameraFitToEpisode);

void CameraFitToEpisode::Describe(Description<CameraFitToEpisode>& type) {
  using Self = CameraFitToEpisode;
  type.Field("Cam", &Self::Cam)
      .Field("CamSizeMyDefault", &Self::CamSizeMyDefault)
      .Field("CamSizeNewAndroidDevice", &Self::CamSizeNewAndroidDevice)
      .Field("CamSizeOldMobileDevice", &Self::CamSizeOldMobileDevice)
      .Field("CamSizeVerticalFold", &Self::CamSizeVerticalFold)
      .Field("CamSizeIpad", &Self::CamSizeIpad)
      .Field("isOverrideIpadScale", &Self::isOverrideIpadScale)
      .Field("overrideIpadScale", &Self::overrideIpadScale)
      .Field("CanSetOnEnable", &Self::CanSetOnEnable)
      .Call("SetSizeFit", &Self::SetSizeFit);
}

// The limits are inclusive and must be tested in rising order. For example, 4:3 (1.33) is `Ipad`,
// 16:9 (1.78) is `OldMobileDevice`, 2.2 is `NewAndroidDevice` and 2.5 is `VerticalFold`.
DetectDevice CameraFitToEpisode::Classify(float aspect) {
  if (aspect <= DefaultSize) return DetectDevice::MyDefault;
  if (aspect <= IpadSize) return DetectDevice::Ipad;
  if (aspect <= OldMobileSize) return DetectDevice::OldMobileDevice;
  return aspect <= NewAnroidDeviceSize ? DetectDevice::NewAndroidDevice : DetectDevice::VerticalFold;
}

// Judges the main camera, not `Cam`, and returns false if there is none.
bool CameraFitToEpisode::IsIpad() { return Camera::Main() && Classify(Camera::Main()->Aspect()) == DetectDevice::Ipad; }

void CameraFitToEpisode::OnEnabled() {
  if (CanSetOnEnable) SetSizeFit();
}

void CameraFitToEpisode::SetSizeFit() {
  DeviceType = Classify(Cam->Aspect());
  Cam->SetSize(SizeFor(DeviceType));
}

float CameraFitToEpisode::SizeFor(DetectDevice device) const {
  switch (device) {
    case DetectDevice::Ipad: return CamSizeIpad;
    case DetectDevice::OldMobileDevice: return CamSizeOldMobileDevice;
    case DetectDevice::NewAndroidDevice: return CamSizeNewAndroidDevice;
    case DetectDevice::VerticalFold: return CamSizeVerticalFold;
    // There is no `default`, so compilers can warn when a new class lacks a case. Such a value
    // would get the default size.
    case DetectDevice::MyDefault: break;
  }
  return CamSizeMyDefault;
}
