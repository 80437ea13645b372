#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/shell/audio/AudioTags.h"

class Camera;
struct Touch;

// A tool that comes to the finger wherever the player touches the screen. When the finger is lifted, the tool
// disappears or slides back.
class FollowMouseBlock : public Component {
 public:
  static void Describe(Description<FollowMouseBlock>& type);

  virtual void SkipDragTest(Callback<> OnSkipDragComplete) { OnSkipDragComplete(); }

  void OnEnabled() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDisabled() override;

 protected:
  virtual void UpdateInputs();
  virtual void Drag();
  // Returns the first finger, or null if nothing touches the screen.
  static const Touch* Pointer();

 private:
  void Press();
  void Release();
  void Follow();
  Vec3 FingerPlace() const;
  void NoteHome();
  void SwitchTool(bool on, float seconds);
  void StartDragSound();
  void StopDragSound();

  Ref<GameObject> _draggableTransform;
  bool _canHideDraggableObjectWhenStatic = false;
  // How far the finger must go before the tool follows.
  float _dragBuffer = 0;
  Vec3 _dragOffSet;
  bool _isAllowedToOffOnComplete = true;
  bool canMoveInitialPosition = false;
  AudioTags dragSound = AudioTags::None;

  bool _canDrag = false;
  bool hasLeftBuffer = false;
  Vec2 _mousePos;
  // The finger's position, taken once a second. If the finger hasn't moved since, it counts as resting.
  Vec2 _lastMousePoss;
  Vec2 _mouseDownPos;
  Ref<Camera> _camera;
  std::optional<Vec3> _initialPos;
  std::optional<Vec3> toolScale;
  Tween slideHome;
  Tween leap;
  Tween AddLastposs;
  Tween switchTool;
  bool isDragSoundIsPlaying = false;
};
