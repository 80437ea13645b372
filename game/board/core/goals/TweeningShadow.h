#pragma once

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

class Image;
class Rect;
class SpriteView;

// The shadow of a flying object. From StartShadow until Reset, the shadow hangs under another parent, so that it lies
// below everything that flies. The curves run from 0 at the start of the flight to 1 at its end. Weak devices show no
// shadows.
class TweeningShadow : public Component {
 public:
  static void Describe(Description<TweeningShadow>& type);

  virtual void Step(float t) = 0;
  // Moves the shadow back to its flying object. Call this before that object returns to the pool.
  void Reset();

 protected:
  void Leave(GameObject& moved, GameObject* to);
  Vec2 Offset(float t) const { return {m_xDistCurve.At(t), m_yDistCurve.At(t)}; }

  Curve m_alphaCurve;
  Ref<GameObject> tweenRoot;

 private:
  Curve m_xDistCurve;
  Curve m_yDistCurve;
  Ref<GameObject> away;
};

// The shadow of a piece that flies to its goal. This component is on the shadow's root, which follows the piece.
class TweeningShadowUICompo final : public TweeningShadow {
 public:
  static void Describe(Description<TweeningShadowUICompo>& type);

  void StartShadow();
  void Step(float t) override;

 private:
  Ref<Image> m_refImage;
  Ref<Image> m_shadowImage;
  Ref<Rect> m_refTransform;
  Ref<Rect> m_shadowTransform;
  Ref<Rect> m_shadowRootTransform;
};

// The shadow of a sprite that flies over the board, such as a propeller.
class TweeningShadowSpriteCompo final : public TweeningShadow {
 public:
  static void Describe(Description<TweeningShadowSpriteCompo>& type);

  void StartShadow();
  void Step(float t) override;

 private:
  Ref<SpriteView> m_refImage;
  Ref<SpriteView> m_shadowImage;
  Ref<GameObject> m_refTransform;
  Ref<GameObject> m_shadowTransform;
  Ref<GameObject> m_shadowRootTransform;
};
