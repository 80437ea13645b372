/*
 * Moves a shadow out of its flying object for the length of a flight, and copies the object's look
 * and place to it in each Step. StartShadow calls Leave, which remembers the moved object and its
 * old parent, and Reset uses both to undo the move. The UI variant moves its own object and
 * follows that old parent, while the sprite variant moves a separate root and follows a reference
 * object.
 */
#include "game/board/core/goals/TweeningShadow.h"

#include "engine/draw/SpriteView.h"
#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/shell/screens/device/DeviceQualityHandler.h"

REGISTER(TweeningShadowUICompo);
REGISTER(TweeningShadowSpriteCompo);

void TweeningShadow::Describe(Description<TweeningShadow>& type) {
  type.Field("m_xDistCurve", &TweeningShadow::m_xDistCurve)
      .Field("m_yDistCurve", &TweeningShadow::m_yDistCurve)
      .Field("m_alphaCurve", &TweeningShadow::m_alphaCurve);
}

void TweeningShadow::Leave(GameObject& moved, GameObject* to) {
  // Undoes an earlier flight that wasn't reset. Otherwise the temporary parent would be stored as
  // the one to return to.
  Reset();
  if (Container::Process().Get<DeviceQualityHandler>()->IsLowQuality()) Object().SetActive(false);
  // Must be read before SetParent below replaces it.
  tweenRoot = moved.Parent();
  away = &moved;
  moved.SetParent(to);
}

void TweeningShadow::Reset() {
  // Emptying `away` first makes a second Reset do nothing.
  const Ref<GameObject> moved = std::exchange(away, nullptr);
  if (!moved) return;
  // Without the old parent there is nowhere to return to, so the shadow is destroyed and not left
  // in the temporary container.
  if (!tweenRoot) return moved->Destroy();
  moved->SetParent(tweenRoot);
}

void TweeningShadowUICompo::Describe(Description<TweeningShadowUICompo>& type) {
  type.Base<TweeningShadow>()
      .Field("m_refImage", &TweeningShadowUICompo::m_refImage)
      .Field("m_shadowImage", &TweeningShadowUICompo::m_shadowImage)
      .Field("m_refTransform", &TweeningShadowUICompo::m_refTransform)
      .Field("m_shadowTransform", &TweeningShadowUICompo::m_shadowTransform)
      .Field("m_shadowRootTransform", &TweeningShadowUICompo::m_shadowRootTransform);
}

void TweeningShadowUICompo::StartShadow() {
  Leave(Object(), Match3MyTargetItemManager::Instance->tweenShadowContainer);
  // Step sets size, position and angle but not this scale, so it is set once here.
  m_shadowRootTransform->Object().SetLocalScale(1);
  // Places the shadow at the start of the curves at once, so it doesn't show an old position
  // before the first real step.
  Step(0);
}

void TweeningShadowUICompo::Step(float t) {
  // The flying piece may be gone before its shadow, and its position is needed below.
  if (!tweenRoot) return;
  m_shadowImage->SetSprite(m_refImage->GetSprite());
  m_shadowImage->SetAlpha(m_alphaCurve.At(t));
  m_shadowTransform->SetAnchoredPosition(Offset(t));
  m_shadowRootTransform->SetSize(m_refTransform->Size());
  // This copies local coordinates between two parents. The shadow lies under the piece only if
  // both parents have the same origin and scale.
  m_shadowRootTransform->Object().SetLocalPosition(tweenRoot->LocalPosition());
  m_shadowRootTransform->Object().SetLocalAngle(tweenRoot->LocalAngle());
}

void TweeningShadowSpriteCompo::Describe(Description<TweeningShadowSpriteCompo>& type) {
  type.Base<TweeningShadow>()
      .Field("m_refImage", &TweeningShadowSpriteCompo::m_refImage)
      .Field("m_shadowImage", &TweeningShadowSpriteCompo::m_shadowImage)
      .Field("m_refTransform", &TweeningShadowSpriteCompo::m_refTransform)
      .Field("m_shadowTransform", &TweeningShadowSpriteCompo::m_shadowTransform)
      .Field("m_shadowRootTransform", &TweeningShadowSpriteCompo::m_shadowRootTransform);
}

void TweeningShadowSpriteCompo::StartShadow() {
  Leave(*m_shadowRootTransform, MyBoardManager::Instance->animationsRoot);
  Step(0);
}

void TweeningShadowSpriteCompo::Step(float t) {
  m_shadowImage->SetSprite(m_refImage->GetSprite());
  m_shadowImage->SetAlpha(m_alphaCurve.At(t));
  // World positions are used here, so the two parents may differ. The curve's offset moves the
  // whole root, while the UI variant moves only the shadow inside its root.
  m_shadowRootTransform->SetPosition(m_refTransform->Position() + Vec3(Offset(t)));
  m_shadowRootTransform->SetLocalScale(m_refTransform->LocalScale());
  m_shadowTransform->SetLocalScale(m_shadowRootTransform->LocalScale());
}
