/*
 * Lets a block throw an obstacle onto the board. PickSquare chooses the target, SpawnItem takes
 * the flying object from the pool, and Throw works out the flight and starts it. When the item
 * arrives, it goes back to the pool, `onLanded` is called, and Land replaces the candy on the
 * square with the obstacle. Two locks follow each other on the target: the first belongs to the
 * item, the second is taken by the landing and freed by a timer.
 */
#include "game/board/blocks/BlockThrow.h"

#include <algorithm>
#include <cmath>

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/core/pool/GarbageBoy.h"

namespace {

// How long the square stays locked after the obstacle has been placed.
constexpr float kLandingSeconds = 0.1f;
// These two are the height of the arc, as a share of the horizontal distance. Throws to the top rows use the flat arc,
// so that they stay on the screen.
constexpr float kHighArc = 0.5f;
constexpr float kFlatArc = 0.25f;
constexpr int kTopRows = 2;

BlockThrow::Flight FlightOf(Vec3 from, SquarePos target, const ThrowStyle& style) {
  const MyBoardManager& board = *MyBoardManager::Instance;
  // Points from the target back to the start, so a positive `y` means that the target is lower.
  const Vec2 offset = Vec2(from.x, from.y) - board.SquarePositionToRealGlobalPosition(target);
  // The time of a free fall, the square root of 2s/a. With the default speed of 3 and a distance
  // of 6 units, that is the root of 4, so 2 seconds.
  const float seconds = std::sqrt(2 * offset.Length() / style.tweenSpeed);
  // Row numbers grow upwards. With an `endRow` of 8, targets below row 6 get the high arc, and
  // those from row 6 on get the flat one.
  const int endRow = board.currentLevel->boardBaseAreas[board.activeBoardAreaIndex].endPosition.SquareRow;
  const bool downwards = offset.y > 0;
  // The arc depends on the horizontal distance alone. A throw 4 units to the side rises by 2, or
  // by 1 near the top, and a throw straight up or down has no arc.
  return {.seconds = seconds,
          .xEase = downwards ? style.yEaseType : style.xEaseType,
          .yEase = downwards ? style.xEaseType : style.yEaseType,
          .height = std::abs(offset.x) * (target.SquareRow < endRow - kTopRows ? kHighArc : kFlatArc),
          .riseSeconds = seconds * style.rootDurationPercentage,
          .sinkSeconds = seconds * (1 - style.rootDurationPercentage),
          .riseEase = style.yFirstEaseType,
          .sinkEase = style.ySecondEaseType};
}

void PlaceObstacle(const BlockThrow::Lob& lob) {
  // Capturing `lob` by reference is enough, because Land calls `place` before it returns.
  const auto place = [&] { BoardCandyObstacleItemHandler::Instance->CreateObstacleItem(lob.target, lob.obstacle); };
  BlockThrow::Land(lob.target, place, Concat(lob.landingLock, EnumName(lob.obstacle), "Animation"), kLandingSeconds);
}

}  // namespace

void ThrowStyle::Describe(Description<ThrowStyle>& type) {
  type.Field("tweenSpeed", &ThrowStyle::tweenSpeed)
      .Field("xEaseType", &ThrowStyle::xEaseType)
      .Field("yEaseType", &ThrowStyle::yEaseType)
      .Field("rootDurationPercentage", &ThrowStyle::rootDurationPercentage)
      .Field("yFirstEaseType", &ThrowStyle::yFirstEaseType)
      .Field("ySecondEaseType", &ThrowStyle::ySecondEaseType)
      .Field("scaleEaseType", &ThrowStyle::scaleEaseType);
}

std::optional<SquarePos> BlockThrow::PickSquare() {
  // The first fitting square is taken, so the random choice rests on the order in which
  // `Candidates` returns the squares.
  const auto free = PowerUpSquares::Candidates();
  if (free.empty()) return std::nullopt;
  const auto open =
      std::ranges::find_if(free, [](SquarePos square) { return !square.squareItemModel()->disableCreamMachine; });
  return open == free.end() ? free.front() : *open;
}

GameObject& BlockThrow::SpawnItem(const TemplatePtr& source, Vec3 position) {
  return *GarbageBoy::SpawnThis(source, position, 0, SquareGroupBlockManager::Instance->itemTransformRoot);
}

void BlockThrow::Throw(GameObject& item, const ThrowStyle& style, Lob lob) {
  // The item owns the animation key and the square's lock, so both end when it goes back to the pool.
  BoardAnimationTrackMaster::Instance->AsignAnimation(item, lob.animationKey);
  MyBoardManager::Instance->LockSquare(lob.target, lob.flightLock, &item);

  // Worked out from where the item is now, so it must be at its starting point before Throw is
  // called.
  const Flight flight = FlightOf(item.Position(), lob.target, style);
  GameObject& root = *item.Child(0);
  Tween::Scale(root, 1, flight.seconds).SetEase(style.scaleEaseType);
  // `lob` is copied, because the flight outlasts this call. Despawning the item first ends the
  // flight lock before the landing takes its own. `onLanded` runs while the old candy is still on
  // the square.
  const auto land = [&item, lob] {
    GarbageBoy::DespawnThis(&item);
    lob.onLanded();
    PlaceObstacle(lob);
  };
  Fly(item, root, lob.target, flight, {&item, land});
}

void BlockThrow::Fly(GameObject& item, GameObject& root, SquarePos target, const Flight& flight, Callback<> onLanded) {
  const Vec2 end = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(target);
  // The child moves only in its local height while the item crosses the board, and the two
  // movements add up to the arc. Rising and sinking together last as long as the flight: with a
  // share of 0.5, 2 seconds are split into 1 and 1.
  Tween::Sequence(root)
      .Append(Tween::MoveLocalY(root, flight.height, flight.riseSeconds).SetEase(flight.riseEase))
      .Append(Tween::MoveLocalY(root, 0, flight.sinkSeconds).SetEase(flight.sinkEase));
  // Separate tweens allow a different ease for each axis, which bends the path. Both take the same
  // time, so it is enough for one of them to carry the callback.
  Tween::MoveX(item, end.x, flight.seconds).SetEase(flight.xEase);
  Tween::MoveY(item, end.y, flight.seconds).SetEase(flight.yEase).OnComplete(std::move(onLanded));
}

void BlockThrow::Land(SquarePos square, const std::function<void()>& place, const std::string& label, float seconds,
                      Callback<> onRested) {
  // The board is hidden while the level's result is shown. The components of a piece that is placed there now would
  // never be initialised.
  if (!MyBoardManager::Instance->Match3Roots->IsActive()) return onRested();
  // The old container has to go before `place` runs, so that the lookup after it returns the
  // controller of the new piece.
  const auto containers = DropCandyItemContainerController::Instance;
  containers->DestroyContainerOf(containers->RemoveContainerAt(square.squareItemModel()));
  place();
  // The square above is passed as the start, as if the piece had just dropped by one row.
  containers->GetContainerController(square)->AniamteDropFallStop(square + SquarePos::Up, square);

  const auto blocks = SquareGroupBlockManager::Instance;
  // The lock and the timer belong to the block manager, so neither depends on the block that threw
  // the piece.
  MyBoardManager::Instance->LockSquare(square, label, blocks);
  // The square is unlocked before gravity is looked up, which would otherwise meet a locked
  // square.
  Tween::After(blocks, seconds, [square, label, onRested] {
    MyBoardManager::Instance->UnlockSquare(square, label);
    Match3BoardGravityController::Instance->FindSquareGravity(square);
    onRested();
  }).SetScaled();
}
