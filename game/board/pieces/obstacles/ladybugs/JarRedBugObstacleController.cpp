/*
 * Plays the hit of a jar and sends one ladybug to a candy for each hit. Animate takes a lock for
 * the ladybug that is due and starts the clip, which calls ReleaseLadyBugFromJar at the right
 * moment. That method picks a landing square by the priority of the piece types and passes the
 * ladybug on to its flying object, or straight to the goal if there is no place. The view sets its
 * look once for each use.
 */
#include "game/board/pieces/obstacles/ladybugs/JarRedBugObstacleController.h"

#include <utility>

#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/ladybugs/JarRedBugAnimationComponent.h"
#include "game/board/pieces/obstacles/ladybugs/JarRedBugManager.h"

REGISTER(JarRedBugObstacleController);
REGISTER(JarRedBugObstacleView);

namespace {

using Jar = JarRedBugObstacleController;

// The clips of a hit. The first is for a jar with one ladybug, the second for one with two, and so on.
constexpr std::string_view kHitStates[] = {"JarRedBug1Break", "JarRedBug2To1", "JarRedBug3To2", "JarRedBug4To3",
                                           "JarRedBug5To4"};
constexpr float kIgnoreTapsSeconds = 0.5f;

DropCandyItemController* PieceAt(SquarePos position) {
  return DropCandyItemContainerController::Instance->GetDropController(position);
}

// Reserves the candy on this square for a ladybug, and returns where the ladybug will sit. The candy may still be
// falling, so the place is calculated from the square.
Vec3 ReserveSeatOn(SquarePos square) {
  DropCandyItemController& candy = *PieceAt(square);
  const Vec3 middle = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square);
  // Adds the offset of the seat from the candy to the middle of the square. If the candy is at
  // height 5 with its seat at 5.2, and the middle is at 3, the ladybug aims at 3.2.
  return middle + candy.GetBugPos() - candy.Object().Position();
}

}  // namespace

void Jar::Describe(Description<Jar>& type) {
  type.Base<BoardCandyObstacleItemController>()
      .Field("dropPriorityToFlyOnForBugs", &Jar::dropPriorityToFlyOnForBugs)
      .Field("JarRedBugTween", &Jar::JarRedBugTween)
      .Field("MaxNumberForRandomLoop", &Jar::MaxNumberForRandomLoop)
      .Call("ReleaseLadyBugFromJar", &Jar::ReleaseLadyBugFromJar);
}

std::vector<SquarePos> Jar::GetSquaresByDropType(DropItemType type) {
  std::vector<SquarePos> squares;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    const bool isBare = square.HasDropItem() && !square.HasObstacleItem();
    // The type is read only if isBare holds, because there may be no drop item otherwise.
    if (isBare && square.DropItem()->type == type && !IsLadyBugChoosen(square.pos)) squares.push_back(square.pos);
  }
  return squares;
}

bool Jar::IsLadyBugChoosen(SquarePos position) {
  const DropCandyItemController* const piece = PieceAt(position);
  // A square without a piece counts as taken, so callers need no null check of their own.
  return !piece || piece->IsChoosenForLadyBugTarget();
}

void Jar::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  PrepareAnimation();
  animating = true;
  // Taken before the clip starts, so that the area does not seem finished while the ladybug is
  // still in the jar.
  dueLadybug = JarRedBugManager::Instance->AwaitLadybug(this);
  // JarRedBug3 gives index 2, which is JarRedBug3To2. The jar types must therefore have
  // consecutive values in the order of the table.
  PlayState(kHitStates[int(ItemType()) - int(ObstacleItemType::JarRedBug1)]);
  JarRedBugManager::Instance->IsJarRedBugLevel = true;
  const auto withBugStillDue = [this, nearEnd] {
    // If the clip has already released the ladybug, the lock has been moved away and nothing
    // happens here. Otherwise the ladybug is released now, so a hit does not lose it.
    if (dueLadybug.IsHeld()) ReleaseLadyBugFromJar();
    nearEnd();
  };
  // The clip was started above, so this call is told not to play one.
  Animate({this, withBugStillDue}, startFall, onComplete, {.IgnorePlay = true});
  Tween::After(this, kIgnoreTapsSeconds, [this] { animating = false; }).SetScaled();
}

void Jar::ReleaseLadyBugFromJar() {
  // Hold this lock until the end of the function. By then the flying ladybug has a lock of its own. Otherwise the area
  // could seem to be finished in between.
  const Lock due = std::move(dueLadybug);
  const std::optional<SquarePos> landing = ChooseLanding();
  const GameObject* const ladybug = landing ? BoardEffects::Spawn(JarRedBugTween, Object().Position()) : nullptr;
  // Reached when no square was chosen or no object could be spawned. The ladybug then goes to the
  // goal without landing.
  if (!ladybug) return BoardChores::SendToGoal(Object().Position(), Match3TargetItemEnum::JarRedBug);
  // FlyToTargetObject takes the second lock before the one held in this method ends.
  ladybug->Get<JarRedBugAnimationComponent>()->FlyToTargetObject(*landing->squareItemModel(), ReserveSeatOn(*landing),
                                                                 SquareUnder());
}

std::optional<SquarePos> Jar::GetFinalTargetForLadybugToJump(std::span<const SquarePos> candidates) const {
  // Draws at random and may pick the same square again, so the number of tries is limited. If each
  // draw hits a square that is not allowed, the result is empty, even if another candidate would
  // do.
  for (int draw = 0; draw < MaxNumberForRandomLoop && !candidates.empty(); ++draw) {
    const MyBoardItemSquareModel& square = *Random::Pick(candidates).squareItemModel();
    // The candidates were not checked for disableLadybug, so this has to happen here.
    if (!square.HasObstacleItem() && !square.disableLadybug && !IsLadyBugChoosen(square.pos)) return square.pos;
  }
  return std::nullopt;
}

void Jar::PlayClickAnimations() {
  // Taps are ignored for half a second after a hit, so that the click animation does not replace
  // the hit clip.
  if (!animating) AnimateClick();
}

std::optional<SquarePos> Jar::ChooseLanding() const {
  for (const DropItemType type : dropPriorityToFlyOnForBugs) {
    const std::vector<SquarePos> candidates = GetSquaresByDropType(type);
    // The first type that has candidates decides. If the draws among them fail, the later types
    // are not tried.
    if (!candidates.empty()) return GetFinalTargetForLadybugToJump(candidates);
  }
  return std::nullopt;
}

void JarRedBugObstacleView::Describe(Description<JarRedBugObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Call("PlayDestroyAudio", &JarRedBugObstacleView::PlayDestroyAudio);
}

void JarRedBugObstacleView::SetObstacleItemType(ObstacleItemType type) {
  // Later calls for the same jar are ignored until OnUseEnded resets the flag.
  if (!std::exchange(IsSetSuccess, true)) AnimatedObstacleView::SetObstacleItemType(type);
}

void JarRedBugObstacleView::OnUseEnded() {
  AnimatedObstacleView::OnUseEnded();
  // Without this a jar from the pool would keep the look of its previous use.
  IsSetSuccess = false;
}
