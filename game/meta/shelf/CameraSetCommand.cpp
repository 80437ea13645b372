/*
 * Applies a camera position and size from a cutscene command, either as a movement of half a
 * second or at once. ProcessCommandData has to run first, because both ways of executing use the
 * fields it fills. Each path ends in Complete.
 */
#include "game/meta/shelf/CameraSetCommand.h"

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "game/meta/makeover/characters/CameraController.h"

REGISTER(CameraSetCommand);

void CameraSetCommand::ProcessCommandData() {
  // A missing coordinate becomes 0. Execute takes that as the place to go to, ExecuteInstant as no
  // shift.
  position = {commandData.GetOptionalFloatParam("XPos", 0), commandData.GetOptionalFloatParam("YPos", 0), 0};
  orthoSize = commandData.GetOptionalFloatParam("OrthoSize", 0);
  resetData = commandData.GetOptionalBoolParam("ResetData", false);
}

void CameraSetCommand::Execute() {
  constexpr float kMoveSeconds = 0.5f;
  const Ref<CameraController> cameras = CameraController::instance;
  if (!cameras) return ExecuteInstant();
  if (resetData) {
    cameras->ResetData(kMoveSeconds);
    // The command completes right away here and doesn't wait for the half second to pass.
    return Complete();
  }
  const Tween move = cameras->SetPos(position, kMoveSeconds);
  // Keep the present size if the command has no size. A camera of size 0 would show nothing.
  const Tween zoom = orthoSize > 0 ? cameras->SetOrthoSize(orthoSize, kMoveSeconds) : Tween();
  // Completes when both the movement and the change of size have ended.
  AllOf({move.ToPromise(), zoom.ToPromise()}).Finally(this, &CutsceneCommand::Complete);
}

void CameraSetCommand::ExecuteInstant() {
  const Ref<Camera> camera = Camera::Main();
  camera->Object().SetPosition(camera->Object().Position() + position);
  camera->SetSize(camera->Size() + orthoSize);
  Log::Error("ExecuteInstanceCAlled");
  Complete();
}
