/*
 * Places and animates the arrow and the hands that show the player where to press or swipe. A
 * target is kept as a function that returns a world position, not as a fixed point, so the late
 * update can ask again and move the pointer when the answer has changed. The swipe hand keeps its
 * destination in a second function of the same kind and builds its endless movement from both.
 * Position and destination must therefore be set before the swipe hand is shown.
 */
#include "game/level/tutorials/TutorialPointers.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/powerups/Match3BoardItemSpriteHandler.h"

REGISTER(TutorialArrowHandler);
REGISTER(TutorialHandSwapHandler);
REGISTER(TutorialDoubleTabHandController);

namespace {

constexpr float kArrowFadeSeconds = 0.25f;
constexpr float kBobDistance = -25;
constexpr float kBobSeconds = 0.5f;

Vec3 MiddleOf(SquarePos square) { return MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square); }

}  // namespace

void TutorialPointer::SetPosition(SquarePos square) {
  Follow([square] { return MiddleOf(square); });
}

// The world position is fixed, but the pointer still moves when its parent does, because the place
// within the parent is worked out again.
void TutorialPointer::SetPosition(Vec3 worldPosition) {
  Follow([worldPosition] { return worldPosition; });
}

void TutorialPointer::SetPosition(Rect& widget, Vec3 worldOffset) {
  Follow([widget = Ref<Rect>(&widget), worldOffset] { return widget->WorldCenter() + worldOffset; });
}

// The result is kept in the parent's space, so the object needs a parent before a position can be
// set.
void TutorialPointer::Follow(Place newPlace) {
  place = std::move(newPlace);
  stand = Object().Parent()->ToLocal(place());
  Object().SetLocalPosition(stand);
}

void TutorialPointer::OnLateUpdate() {
  // Compares with stand and not with the object's own position, because the swipe moves the hand
  // away from stand all the time.
  if (!place || Object().Parent()->ToLocal(place()) == stand) return;
  // Follow takes the function by value and stores it again, so place is empty only for a moment.
  Follow(std::move(place));
  // Comes after Follow, so that a swipe that is built anew starts from the new position.
  OnMoved();
}

void TutorialPointer::SetRotation(float angle) { Object().SetLocalAngle(angle); }

void TutorialArrowHandler::Describe(Description<TutorialArrowHandler>& type) {
  type.Field("image", &TutorialArrowHandler::image);
}

void TutorialArrowHandler::StopImage() { Tween::KillAll(image->Object()); }

void TutorialArrowHandler::FadeInArrow() {
  // The bob has no end of its own. Without the stop, a second call would add another one on top of
  // it.
  StopImage();
  Tween::Fade(image, 1, kArrowFadeSeconds);
  // The bob is relative and a stopped one can leave the image at, say, -10. From 0 it swings to
  // -25 and back, half a second each way.
  image->Object().Get<Rect>()->SetAnchoredPosition({0, 0});
  Tween::MoveAnchoredY(image->Object(), kBobDistance, kBobSeconds)
      .SetRelative()
      .SetEase(Ease::Linear)
      .SetLoops(Tween::kEndless, Loop::YoYo);
}

// The arrow fades out at the height where the stop caught it. FadeInArrow sets it back to 0.
void TutorialArrowHandler::HideArrow() {
  StopImage();
  Tween::Fade(image, 0, kArrowFadeSeconds);
}

// Hides the arrow at once, without a fade, so the next FadeInArrow starts from alpha 0.
void TutorialArrowHandler::Clear() {
  SetRotation(0);
  StopImage();
  image->SetColor({1, 1, 1, 0});
}

void TutorialHandSwapHandler::Describe(Description<TutorialHandSwapHandler>& type) {
  using Self = TutorialHandSwapHandler;
  type.Field("easeType", &Self::easeType)
      .Field("tweenTime", &Self::tweenTime)
      .Field("waitTime", &Self::waitTime)
      .Field("_handParent", &Self::_handParent)
      .Field("_itemImage", &Self::_itemImage)
      .Field("_skeletonAnimation", &Self::_skeletonAnimation)
      .Field("_delayedWait", &Self::_delayedWait);
}

void TutorialHandSwapHandler::SetItem(DropItemType itemType) {
  const SpritePtr picture = Match3BoardItemSpriteHandler::Instance->GetDropCandyItemSprite(itemType);
  // Without a picture for this item the hand is shown empty, instead of with the candy of an
  // earlier swipe.
  _itemImage->Object().SetActive(picture != nullptr);
  if (!picture) return;
  _itemImage->Object().SetAngle(0);
  _itemImage->SetSprite(picture);
}

// Only stores the destination. A swipe that is already running keeps its old one until
// ShowSwapHand builds it anew.
void TutorialHandSwapHandler::SetSwapToPosition(SquarePos square) {
  target = [square] { return MiddleOf(square); };
}

void TutorialHandSwapHandler::SetSwapToPosition(Vec3 worldPosition) {
  target = [worldPosition] { return worldPosition; };
}

// The running sequence still holds the old destination in local coordinates, so it is built again.
// A hidden hand stays hidden.
void TutorialHandSwapHandler::OnMoved() {
  if (sequence.IsRunning()) ShowSwapHand();
}

void TutorialHandSwapHandler::ShowSwapHand() {
  HideSwapHand();
  _handParent->SetActive(true);
  const Vec3 targetPosition = Object().Parent()->ToLocal(target());
  // With the default values a pass takes 0.3 s of waiting, 0.5 s of movement and 0.25 s of rest,
  // 1.05 s in all. Then the hand jumps back to its start.
  sequence = Tween::Sequence(this)
                 .Interval(_delayedWait)
                 .Append(Tween::MoveLocal(Object(), targetPosition, tweenTime).SetEase(easeType))
                 .Interval(waitTime)
                 .SetLoops(Tween::kEndless, Loop::Restart);
  if (Object().IsActiveInTree()) handLoop = Run(LoopHandAnimation());
}

// Starts the skeleton's animation again at each pass, so that it keeps step with the movement. In
// the first pass loop is 1, and the wait lasts until one pass is done.
Routine TutorialHandSwapHandler::LoopHandAnimation() {
  for (int loop = 1; sequence.IsRunning(); ++loop) {
    // Play this as a loop. Tests wait until nothing but loops moves, and would otherwise wait for the hand.
    _skeletonAnimation->Play(0, "animation2", true);
    // The test for a running sequence also ends the wait when the sequence is killed in the middle
    // of a pass.
    co_await While([&] { return sequence.IsRunning() && sequence.LoopsDone() < loop; });
  }
}

Routine TutorialHandSwapHandler::WaitAndPlayAnimation() { co_await Seconds(_delayedWait); }

// ShowSwapHand calls this before each start, so it also has to work when nothing is running.
// Emptying the member keeps OnMoved from showing a hidden hand again.
void TutorialHandSwapHandler::HideSwapHand() {
  handLoop.Stop();
  std::exchange(sequence, {}).Kill();
  _handParent->SetActive(false);
}

void TutorialHandSwapHandler::Clear() {
  SetRotation(0);
  HideSwapHand();
}

void TutorialDoubleTabHandController::Describe(Description<TutorialDoubleTabHandController>& type) {
  type.Field("_skeletonGraphic", &TutorialDoubleTabHandController::_skeletonGraphic);
}

void TutorialDoubleTabHandController::ShowDoubleClickHand() { _skeletonGraphic->Object().SetActive(true); }

void TutorialDoubleTabHandController::HideDoubleClickHand() { _skeletonGraphic->Object().SetActive(false); }

void TutorialDoubleTabHandController::Clear() {
  SetRotation(0);
  HideDoubleClickHand();
}
