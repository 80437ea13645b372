/*
 * Reads the first touch in every frame and turns it into a press, a follow and a release of the
 * tool. `_canDrag` is true from Press to Release, and tells a new touch from one that goes on. The
 * leap, the slide home and the drag all set the tool's position, so one is killed or waited for
 * before another takes over. The tool can slide home only if its place was noted before the finger
 * moved it.
 */
#include "game/meta/makeover/interactions/scratch/FollowMouseBlock.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/GameObject.h"
#include "game/core/guards/InputHelper.h"
#include "game/core/store/DBKeys.h"
#include "game/meta/makeover/interactions/props/ToolLeap.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(FollowMouseBlock);

namespace {

constexpr float kToolShowsAfter = 1;
// As long as kWayHomeSeconds. A shorter time would hide the tool on its way home.
constexpr float kToolHidesAfter = 0.5f;
constexpr float kHomeNotedAfterStart = 0.5f;
constexpr float kHomeNotedAfterEnabling = 1.5f;
constexpr float kWayHomeSeconds = 0.5f;
constexpr float kSampleSeconds = 1;
constexpr float kRestingWithin = 0.1f;

Camera* WidgetCamera() {
  for (Camera* const camera : Camera::All()) {
    if (camera->Object().Tag() == DBKeys::TAG_UI_CAMERA) return camera;
  }
  return Camera::Main();
}

}  // namespace

void FollowMouseBlock::Describe(Description<FollowMouseBlock>& type) {
  type.Field("_draggableTransform", &FollowMouseBlock::_draggableTransform)
      .Field("_canHideDraggableObjectWhenStatic", &FollowMouseBlock::_canHideDraggableObjectWhenStatic)
      .Field("_dragBuffer", &FollowMouseBlock::_dragBuffer)
      .Field("_dragOffSet", &FollowMouseBlock::_dragOffSet)
      .Field("_isAllowedToOffOnComplete", &FollowMouseBlock::_isAllowedToOffOnComplete)
      .Field("canMoveInitialPosition", &FollowMouseBlock::canMoveInitialPosition)
      .Field("dragSound", &FollowMouseBlock::dragSound);
}

const Touch* FollowMouseBlock::Pointer() { return InputHelper::GetTouch(0); }

void FollowMouseBlock::OnEnabled() {
  _camera = WidgetCamera();
  SwitchTool(true, kToolShowsAfter);
  Tween::After(this, kHomeNotedAfterEnabling, &FollowMouseBlock::NoteHome);
}

void FollowMouseBlock::OnStart() { Tween::After(this, kHomeNotedAfterStart, &FollowMouseBlock::NoteHome); }

void FollowMouseBlock::OnDisabled() {
  // A finger that is still down when the tool is enabled again then counts as a new press.
  _canDrag = hasLeftBuffer = false;
  AddLastposs.Kill();
  StopDragSound();
}

void FollowMouseBlock::NoteHome() {
  // Only the first note counts. A later one could catch the tool away from its home.
  if (canMoveInitialPosition && _draggableTransform && !_initialPos) _initialPos = _draggableTransform->Position();
}

void FollowMouseBlock::OnUpdate() {
  if (_camera) UpdateInputs();
}

void FollowMouseBlock::UpdateInputs() {
  const Touch* const pointer = Pointer();
  const bool isDown = pointer && pointer->phase != Touch::Phase::Ended;
  if (isDown) _mousePos = _camera->ScreenToWorld(pointer->position);
  if (isDown && !_canDrag) Press();
  if (!isDown && _canDrag) Release();
  // With a `_dragBuffer`, Press doesn't stop a slide that is still running, so the tool follows
  // only after it has ended.
  if (_canDrag && !slideHome.IsRunning()) Follow();
}

void FollowMouseBlock::Press() {
  // Remember where the tool belongs before the finger moves it. The timers may not have done so yet.
  NoteHome();
  _mouseDownPos = _mousePos;
  SwitchTool(true, 0);
  _canDrag = true;
  // With a buffer, the tool must stay where it is until the finger has gone far enough.
  if (!_draggableTransform || _dragBuffer > 0) return;
  // Noted once, before the first leap. A press in the middle of a leap would otherwise take the
  // enlarged scale for the normal one.
  if (!toolScale) toolScale = _draggableTransform->LocalScale();
  slideHome.Kill();
  leap = LeapToFinger(*_draggableTransform, *toolScale, FingerPlace());
}

void FollowMouseBlock::Release() {
  StopDragSound();
  leap.Kill();
  if (_initialPos && !slideHome.IsRunning()) {
    slideHome = Tween::Move(_draggableTransform, *_initialPos, kWayHomeSeconds).SetUnscaled();
  }
  _canDrag = hasLeftBuffer = false;
  AddLastposs.Kill();
  SwitchTool(false, kToolHidesAfter);
}

void FollowMouseBlock::Follow() {
  // Measured from the last sample, not from the last frame. Slow movement therefore adds up until
  // it reaches kRestingWithin.
  const float moved = (_mousePos - _lastMousePoss).Length();
  // The buffer counts once in a stroke. After that, the tool follows even if the finger returns to
  // where it started.
  if (moved >= kRestingWithin && (hasLeftBuffer || (_mousePos - _mouseDownPos).Length() >= _dragBuffer)) {
    hasLeftBuffer = true;
    Drag();
  }
  if (!AddLastposs.IsRunning()) {
    AddLastposs = Tween::Every(this, kSampleSeconds, [this] { _lastMousePoss = _mousePos; }).SetScaled();
  }
  // The distance is exactly 0 when a sample was taken where the finger still is, so the sound of a
  // resting finger ends after about a second.
  if (moved == 0) StopDragSound();
}

void FollowMouseBlock::Drag() {
  // The leap is still moving the tool to the finger, and setting the position now would disturb
  // it.
  if (!_draggableTransform || leap.IsRunning()) return;
  StartDragSound();
  _draggableTransform->SetPosition(FingerPlace());
}

Vec3 FollowMouseBlock::FingerPlace() const { return Vec3(_mousePos, _draggableTransform->Position().z) + _dragOffSet; }

void FollowMouseBlock::SwitchTool(bool on, float seconds) {
  if (!_draggableTransform || (!on && !_canHideDraggableObjectWhenStatic)) return;
  // Cancel the last switch, which may still be waiting. Otherwise a quick second stroke would lose its tool.
  switchTool.Kill();
  switchTool = Tween::After(this, seconds, [this, on] {
                 if (!on) StopDragSound();
                 // If `_isAllowedToOffOnComplete` is false, the tool stays visible and only its
                 // sound ends.
                 if (on || _isAllowedToOffOnComplete) _draggableTransform->SetActive(on);
               }).SetScaled();
}

void FollowMouseBlock::StartDragSound() {
  // The exchange comes last, so the flag is set only if the sound really starts.
  if (!AudioManager::Instance || dragSound == AudioTags::None || std::exchange(isDragSoundIsPlaying, true)) return;
  AudioManager::Instance->PlayMapAUDIO(dragSound, 0, AudioManager::kUsualVolume, true);
}

void FollowMouseBlock::StopDragSound() {
  // The exchange comes first, so the flag is cleared even if there is no AudioManager.
  if (std::exchange(isDragSoundIsPlaying, false) && AudioManager::Instance)
    AudioManager::Instance->StopSFXSound(dragSound);
}
