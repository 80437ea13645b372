#pragma once

#include "engine/draw/SubtreeEffect.h"
#include "engine/objects/Component.h"

class Camera;
class Rect;

// The root of a screen. Its Rect covers everything that a camera sees, so every widget has a position in the world. The
// canvas is scaled so that at least `reference` (1920 x 1080) units are visible. A canvas below another canvas does
// nothing.
class Canvas final : public Component, public SubtreeEffect {
 public:
  // Which sides of `reference` are always visible. With Both, a longer screen shows more at the sides, and a squarer
  // one more above and below.
  NAMED_ENUM_IN_CLASS(Match, Both, Width, Height);

  static void Describe(Description<Canvas>& type);
  // Returns the outermost canvas on the object or above it, or null.
  static Canvas* Of(const GameObject& object);
  // Returns the camera that shows an object, with or without a canvas. Null if no camera shows it.
  static Camera* CameraOf(const GameObject& object);

  // Returns the camera that was set, or else the main camera. If there is neither, returns a spare camera that shows
  // nothing but canvases.
  Camera* GetCamera() const;
  void SetCamera(Camera* camera);
  void SetMatch(Match match);
  void SetReference(Vec2 size);

  // How large the canvas is, in its own units.
  Vec2 Size() const;
  float PixelsPerUnit() const;
  Rect& GetRect() const;
  // Returns a child in the middle of the screen. For the objects below it, one unit is a world unit and not a canvas
  // unit.
  GameObject& WorldRoot();

  // Updates the canvas after its camera or the screen has changed. You need not call this: the layout pass does, and so
  // does every function of Rect that returns a place in the world.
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
