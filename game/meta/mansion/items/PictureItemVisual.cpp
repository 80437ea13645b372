/*
 * Animates a single piece by its scale and guards it against overlapping hops. Appear, Disappear
 * and the instant path share one tween and stop it before they change anything, so that two
 * changes don't pull at the scale together. OnAnimationPrepare refuses a hop by returning true;
 * once it allows one, its flag holds until OnAnimationComplete.
 */
#include "game/meta/mansion/items/PictureItemVisual.h"

#include "engine/draw/Drawable.h"
#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"

REGISTER(PictureItemVisual);

namespace {

constexpr float kPieceSeconds = 0.3f;
constexpr float kPieceStagger = 0.1f;

}  // namespace

void PictureItemVisual::PreProcess() {
  ItemVisualBase::PreProcess();
  if (!InteractionSceneObject) InteractionSceneObject = &Object();
  // Colliders that are already listed stay, which also keeps a second call from adding them twice.
  if (!VisualColliders.empty()) return;
  for (HitArea* const area : Object().GetBelow<HitArea>(true)) VisualColliders.push_back(area);
}

Promise<> PictureItemVisual::SetVisualState(bool visible, bool instant) {
  if (!instant) return visible ? Appear(0) : Disappear(0);
  change.Kill();
  // A stopped tween may have left the piece half grown, so full size is restored here, even when
  // hiding.
  Object().SetLocalScale(1);
  Object().SetActive(visible);
  return Promise<>::Done();
}

Promise<> PictureItemVisual::Appear(float index) {
  change.Kill();
  Object().SetActive(true);
  // The index staggers the pieces: index 2 waits 2 * 0.1 = 0.2 seconds and then grows for 0.3.
  change = Tween::Scale(Object(), 1, kPieceSeconds).From(0).SetEase(Ease::OutBack).SetDelay(index * kPieceStagger);
  return change.ToPromise();
}

Promise<> PictureItemVisual::Disappear(float index) {
  change.Kill();
  change = Tween::Scale(Object(), 0, kPieceSeconds).SetEase(Ease::InBack).SetDelay(index * kPieceStagger);
  // The object has to stay active until it has shrunk, or the animation wouldn't be seen.
  change.OnComplete(this, [this] { Object().SetActive(false); });
  return change.ToPromise();
}

bool PictureItemVisual::OnAnimationPrepare() {
  const Ref<MyMapTask> thing = Object().GetAbove<MyMapTask>();
  // Don't start a hop while the piece is in the air. It would end at that height.
  if (isHopping || change.IsRunning() || (thing && thing->IsLanding())) return true;
  isHopping = true;
  // Read the position only now, because the room may have moved since the piece was created.
  OriginalPosition = InteractionSceneObject->Position();
  return false;
}

void PictureItemVisual::SetFlash(float share) {
  for (Drawable* const picture : Object().GetBelow<Drawable>(true)) picture->SetFlash(share);
}
