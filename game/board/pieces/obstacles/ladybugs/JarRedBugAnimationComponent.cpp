/*
 * Flies one ladybug along a curve from its jar to a candy and seats it there. FlyToTargetObject
 * locks the landing square and starts the walker, which reports its progress to ScaleBody and its
 * end to Arrive. Arrive seats the ladybug or sends it on to the goal, unlocks the square, lets the
 * pieces fall and returns the object to the pool.
 */
#include "game/board/pieces/obstacles/ladybugs/JarRedBugAnimationComponent.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/ladybugs/JarRedBugManager.h"
#include "game/board/powerups/propeller/FlightPaths.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(JarRedBugAnimationComponent);

namespace {

using Ladybug = JarRedBugAnimationComponent;

constexpr std::string_view LockTarget = "JarRedBugTarget";
constexpr float kLongestShortWay = 4;
constexpr float kShortWaySpeed = 0.2f;
constexpr float kLongWaySpeed = 0.4f;
constexpr float kGrowsUntil = 0.5f;
constexpr float kShrinksFrom = 0.95f;
constexpr float kScaleStep = 0.01f;
constexpr float kMinScale = 0.35f;

bool SitDownOn(SquarePos square) {
  // This also covers a square without a piece, so the pointer below is not null.
  if (Ladybug::IsLadyBugAlreadyActive(square)) return false;
  // If the piece was replaced by a power-up in the meantime, there is no place for the ladybug.
  DropCandyItemController& piece = *DropCandyItemContainerController::Instance->GetDropController(square);
  piece.TurnOnBug();
  // TurnOnBug may have no effect, so the piece is asked whether the ladybug really sits there.
  return piece.IsLadyBugOn();
}

}  // namespace

void Ladybug::Describe(Description<Ladybug>& type) {
  type.Base<BoardCandyObstacleItemAnimCompo>()
      .Field("paths", &Ladybug::paths)
      .Field("bezierWalker", &Ladybug::bezierWalker)
      .Field("LadyBugBody", &Ladybug::LadyBugBody)
      .Call("OnBugReleaseAnimationEvent", &Ladybug::OnBugReleaseAnimationEvent);
}

bool Ladybug::IsLadyBugAlreadyActive(SquarePos position) {
  const DropCandyItemController* const piece = DropCandyItemContainerController::Instance->GetDropController(position);
  return !piece || piece->IsLadyBugOn();
}

void Ladybug::FlyToTargetObject(const MyBoardItemSquareModel& TargetModel, Vec3 target, SquarePos startPosition) {
  const SquarePos landing = TargetModel.pos;
  // Arrive must unlock the square with the same label.
  MyBoardManager::Instance->LockSquare(landing, LockTarget, this);
  BoardAnimationTrackMaster::Instance->AsignAnimation(Object(), LockTarget);
  // Keep lets this lock outlast the statement. It must be taken before this method returns,
  // because the jar then gives up its own.
  JarRedBugManager::Instance->AwaitLadybug(this).Keep();
  // Columns and rows are signed, so the path also depends on the direction: from column 5 to
  // column 2 gives -3.
  const SquarePos way = landing - startPosition;
  bezierWalker->spline = FlightPaths::Aim(ChooseSpline(way.SquareCol, way.SquareRow), Object().Position(), target);
  // A distance of 4 still counts as short and uses 0.2, while 5 uses 0.4.
  const bool isFar = startPosition.SingleDistanceTo(landing) > kLongestShortWay;
  // The squares are captured by value, because Arrive runs long after this method has returned.
  bezierWalker->StartMovement({this, &Ladybug::ScaleBody}, {this, [=, this] { Arrive(startPosition, landing); }},
                              isFar ? kLongWaySpeed : kShortWaySpeed);
}

const Spline& Ladybug::ChooseSpline(int num, int num2) const { return paths->GetSpline(num, num2); }

// The size changes by a fixed step for each call, not in proportion to the progress. Growing from
// 0.35 to 1 takes 65 calls, so with fewer calls in the first half the ladybug stays smaller.
// Between 0.5 and 0.95 the size is kept, and after that it shrinks again, but not below 0.35.
void Ladybug::ScaleBody(float progress) {
  if (progress > kGrowsUntil && progress < kShrinksFrom) return;
  const float step = progress <= kGrowsUntil ? kScaleStep : -kScaleStep;
  const float scale = std::clamp(LadyBugBody->LocalScale().x + step, kMinScale, 1.0f);
  LadyBugBody->SetLocalScale({scale, scale, kMinScale});
}

void Ladybug::Arrive(SquarePos jar, SquarePos landing) {
  // The flight also ends when the board is hidden. When the player has left the level, the ladybug must not count.
  if (!Object().IsActiveInTree()) return GarbageBoy::DespawnThis(&Object());
  // The seat is tried while the square is still locked, so that no match can take the candy first.
  if (!SitDownOn(landing)) BoardChores::SendToGoal(LadyBugBody->Position(), Match3TargetItemEnum::JarRedBug);
  MyBoardManager::Instance->UnlockSquare(landing, LockTarget);
  BoardChores::RunGravity({jar, landing, jar + SquarePos::Down});
  // The lock may have prevented a match on this square.
  if (!MyBoardManager::Instance->IsLocked(landing)) Match3BoardTemplatesManager::Instance->CheckLocalMatch(landing);
  // This comes last, because the pool may hand the object out again.
  GarbageBoy::DespawnThis(&Object());
}
