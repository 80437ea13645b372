/*
 * Shakes a camera object with the strength, duration and vibrato of the template, and can remember
 * a position and return to it. Storing and resetting are separate from the shake: neither is
 * called by ShakeCamera.
 */
#include "game/shell/widgets/CameraShakeController.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(CameraShakeController);

void CameraShakeController::Describe(Description<CameraShakeController>& type) {
  type.Field("cameraToShake", &CameraShakeController::cameraToShake)
      .Field("CameraShakeDuration", &CameraShakeController::CameraShakeDuration)
      .Field("CameraShakeStrength", &CameraShakeController::CameraShakeStrength)
      .Field("CameraShakeVibrato", &CameraShakeController::CameraShakeVibrato)
      .Call("ShakeCamera", &CameraShakeController::ShakeCamera);
}

void CameraShakeController::StoreCameraPosition() { orignalPosition = cameraToShake->Position(); }

// Call StoreCameraPosition first, because this goes back to whatever was stored last.
void CameraShakeController::ResetCameraPosition() { cameraToShake->SetPosition(orignalPosition); }

void CameraShakeController::ShakeCamera() {
  // Completing the old tweens, rather than just stopping them, brings the camera to their end
  // before the new shake starts from there.
  Tween::CompleteAll(cameraToShake);
  Tween::Shake(cameraToShake, CameraShakeStrength, CameraShakeDuration, CameraShakeVibrato);
}
