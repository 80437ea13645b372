#pragma once

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"

class Camera;
class Rect;

// The root of a screen. It keeps its Rect over all that a camera sees, so every widget has a world position, and
// scales it so that at least `reference` (1920 x 1080) units are visible. Below another canvas it does nothing.
class Canvas final : public Component, public SubtreeEffect {
 public:
  // Both: longer screens see more at the sides, squarer ones more above and below.
  NAMED_ENUM_IN_CLASS(Match, Both, Width, Height);

  static void Describe(Description<Canvas>& type);
  // The outermost canvas at or above the object.
  static Canvas* Of(const GameObject& object);
  // The camera that shows a widget, with or without a canvas; none when there is no camera at all.
  static Camera* CameraOf(const GameObject& object);

  // The one it was given, else the main camera, else a spare one that shows nothing but canvases.
  Camera* GetCamera() const;
  void SetCamera(Camera* camera);
  void SetMatch(Match match);
  void SetReference(Vec2 size);

  // In canvas units.
  Vec2 Size() const;
  float PixelsPerUnit() const;
  Rect& GetRect() const;
  // A child at the middle of the screen below which one unit is a world unit.
  GameObject& WorldRoot();

  // Catches up with camera and screen. The layout pass does it, and so does reading a widget's place in the world.
  void Follow();
  static void FollowAll();

  void Affect(Inherited& inherited) const override;
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Vec2 ScreenSize() const;

  Ref<Camera> camera;
  Match match = Match::Both;
  Vec2 reference{1920, 1080};
  Ref<GameObject> worldRoot;
};
