#pragma once

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

class Image;
class Rect;
class SpriteView;

// The shadow of something in flight. From StartShadow to Reset it lies under all that flies, outside its owner; the
// curves run over the flight, from 0 to 1. Weak devices show none.
class TweeningShadow : public Component {
 public:
  static void Describe(Description<TweeningShadow>& type);

  virtual void Step(float t) = 0;
  // Puts it back into its owner. Call it before that goes back to the pool.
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

// Of a piece that flies to its goal. It sits on the shadow's root, which follows the piece.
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

// Of a sprite that flies over the board.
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
