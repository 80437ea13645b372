/*
 * Animates up to four corner pictures with tweens. OnCreated stores where they rest, and
 * StartAnimation drops them to these places and then lets them bob without end. The entry timer
 * sets waitForClose, and until then CloseHint has no effect.
 */
#include "game/liveops/panel/HintInfo.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/shell/localisation/CalenderDateManager.h"

REGISTER(HintInfo);

namespace {

// Equals the longest drop in MotionOf, 0.8 seconds. If a drop is made longer, this must grow too,
// or CloseHint could stop a picture in midair.
constexpr float kHintEntrySeconds = 0.8f;
constexpr float kHintBobSeconds = 1;

}  // namespace

void HintInfo::Describe(Description<HintInfo>& type) {
  type.Field("hintParent", &HintInfo::hintParent)
      .Field("topLeftObj", &HintInfo::topLeftObj)
      .Field("topRightObj", &HintInfo::topRightObj)
      .Field("bottomLeftObj", &HintInfo::bottomLeftObj)
      .Field("bottomRightObj", &HintInfo::bottomRightObj)
      .Field("OnOpenEvent", &HintInfo::OnOpenEvent)
      .Call("ShowHint", &HintInfo::ShowHint)
      .Call("CloseHint", &HintInfo::CloseHint);
}

void HintInfo::OnCreated() {
  // The places must be read before StartAnimation first moves the pictures. A page may lack some
  // corners.
  for (int i = 0; i < kCorners; ++i) {
    if (const Ref<GameObject> corner = Corners()[i]) places[i] = corner->GetOrAdd<Rect>().AnchoredPosition();
  }
}

void HintInfo::Init(GameObject& parent) {
  Object().SetParent(&parent, Keep::Local);
  Object().GetOrAdd<Rect>().FillParent();
  Object().SetLocalScale(1);
}

void HintInfo::ShowHint() {
  // Switched off and on again so that OnEnabled raises OnOpenEvent even if the page was active
  // already.
  Object().SetActive(false);
  Object().SetActive(true);
  if (hintParent) hintParent->SetActive(true);
  StartAnimation();
}

void HintInfo::StartAnimation() {
  // An old endless bob would fight with the new drop over the same y, and an old timer would set
  // waitForClose too early.
  StopMoving();
  entry.Kill();
  waitForClose = false;
  for (int i = 0; i < kCorners; ++i) {
    const Ref<GameObject> corner = Corners()[i];
    if (!corner) continue;
    const float y = places[i].y;
    const CornerMotion motion = MotionOf(i, y);
    // With a rest at y = 50, the first picture starts at 250, falls to 50 in 0.4 seconds, and then
    // swings between 50 and 60. The lower two have a bob of -10 and swing below their rest.
    corner->GetOrAdd<Rect>().SetAnchoredPosition({places[i].x, y + motion.drop});
    Tween::MoveAnchoredY(corner, y, motion.seconds).OnComplete([corner, y, motion] {
      Tween::MoveAnchoredY(corner, y + motion.bob, kHintBobSeconds).SetLoops(Tween::kEndless, Loop::YoYo);
    });
  }
  entry = Tween::After(this, kHintEntrySeconds, [this] { waitForClose = true; });
}

HintInfo::CornerMotion HintInfo::MotionOf(int corner, float /*restY*/) const {
  // In the order of Corners(): top left, top right, bottom left, bottom right. It needs an entry
  // for each corner.
  constexpr CornerMotion kMotions[] = {{200, 0.4f, 10}, {200, 0.5f, 10}, {150, 0.7f, -10}, {150, 0.8f, -10}};
  return kMotions[corner];
}

void HintInfo::CloseHint() {
  if (waitForClose) StopMoving();
}

void HintInfo::StopMoving() {
  for (const Ref<GameObject>& corner : Corners()) {
    if (corner) Tween::KillAll(corner);
  }
}

void HintInfo::SetTime(std::string_view start, std::string_view end) {
  if (!CalenderDateManager::instance) GameObject::Spawn(path, &Object());
  // The instance is read again, because the bar spawned above may have set it.
  if (CalenderDateManager::instance) CalenderDateManager::instance->Init(start, end, false);
}
