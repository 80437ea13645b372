/*
 * Carries out a match that has already been found. The matched pieces are split into covered ones,
 * which take a hit, and bare ones, which are also removed or merged into a power-up. The squares
 * are locked before the hits. When the removals or the new power-up report back, they are unlocked
 * and handed to gravity.
 */
#include <algorithm>

#include "game/board/core/animation/AnimationFinisher.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/sound/Match3MusicController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"

namespace {

// The seconds between two pieces that fly to a goal. The first is for a plain match, the second for a match that makes
// a power-up.
constexpr float kMatchFlightGap = 0.05f;
constexpr float kMergeFlightGap = 0.075f;

// Holds a copy of the type, so a piece can still be sent to its goal after hits or removal have
// changed its square.
struct MatchedPiece {
  SquarePos position;
  DropItemType type;
};
using Pieces = std::vector<MatchedPiece>;

void FlyToGoal(SquarePos from, DropItemType type, float delay) {
  if (const auto goals = Match3MyTargetItemManager::Instance) goals->CreateTween(from, type, delay);
}

void Hit(const Pieces& covered, const Pieces& bare) {
  using namespace TriggeringCandyHelpers;
  for (const auto& [position, type] : covered) TriggerEvent(position, TriggeredSourceType::Merge, type);
  for (const auto& [position, type] : bare) {
    TriggerEvent(position, TriggeredSourceType::Match, type);
    TriggerAroundEvent(position, TriggeredSourceType::Neighbor, type);
  }
}

void MergeInto(MatchedPiece center, DropItemType powerUp, Pieces pieces, const Callback<>& refill) {
  if (const auto sounds = Match3MusicController::Instance) sounds->PlayMergeSound();
  if (const auto log = Match3LogManager::Instance) log->SaveCreatedPowerUp();
  DropCandyItemManager& drops = *DropCandyItemManager::Instance;
  const SquarePos square = center.position;
  for (const MatchedPiece& piece : pieces) drops.MergeDropCandy(piece.position, square, nullptr);

  const auto powerUps = MyPowerBoostHandler::Instance;
  // The lock is set before the power-up is created, because the creation is given the callback
  // that lifts it.
  if (powerUps) powerUps->SetMergeLock(square);
  drops.CreatePowerBoost(square, powerUp, false, refill,
                         {powerUps, [powerUps, square] { powerUps->RemoveMergeLock(square); }});

  // A covered centre is not among the bare pieces. It is added after the merge loop, so it flies
  // to a goal without being merged there.
  if (std::ranges::find(pieces, square, &MatchedPiece::position) == pieces.end()) pieces.push_back(center);
  int waiting = int(pieces.size());
  // The first piece leaves last: with 4 pieces the delays are 0.3, 0.225, 0.15 and 0.075 seconds.
  for (const MatchedPiece& piece : pieces) FlyToGoal(square, piece.type, waiting-- * kMergeFlightGap);
}

void ClearAway(Pieces pieces, const Callback<>& refill) {
  if (const auto sounds = Match3MusicController::Instance) sounds->PlayMatchSound();
  // With no removal, nothing would ever call `refill`. ApplyMatch has already unlocked the squares
  // in this case.
  if (pieces.empty()) return;
  // Goes column by column, from the highest row number down. This order also sets the flight
  // delays: 0, 0.05, 0.1 seconds and so on.
  std::ranges::sort(pieces, {}, [](const MatchedPiece& piece) {
    return std::pair(piece.position.SquareCol, -piece.position.SquareRow);
  });
  const Callback<> nearEnd = AfterAll(int(pieces.size()), refill);
  int gone = 0;
  for (const auto& [position, type] : pieces) {
    DropCandyItemManager::Instance->RemoveDropCandy(position, nearEnd, nullptr, true);
    FlyToGoal(position, type, gone++ * kMatchFlightGap);
  }
}

}  // namespace

bool Match3BoardTemplatesManager::ApplyMatch(SquarePos position, const MyFittedSwapTemplate& fittedTemplate) {
  const std::vector<SquarePos> positionsToRemove = fittedTemplate.SquaresAt(position);
  Pieces covered, bare;
  for (const SquarePos matched : positionsToRemove) {
    const MyBoardItemSquareModel* const square = matched.squareItemModel();
    // Leaves before anything is locked or hit, so a failed call changes nothing.
    if (!square || !square->HasDropItem()) return false;
    (square->HasObstacleItem() ? covered : bare).push_back({matched, square->DropItem()->type});
  }
  // The tested square is itself one of the matched squares, so the loop has shown that it holds a
  // piece.
  const MatchedPiece center{position, position.squareItemModel()->DropItem()->type};

  const std::string label = Concat(position, "Match");
  MyBoardManager::Instance->LockSquares(positionsToRemove, label, this);
  if (const auto carpet = BackCarpetClothManager::Instance) carpet->TryCreateBackCarpets(positionsToRemove);
  Hit(covered, bare);
  if (bare.empty()) MyBoardManager::Instance->UnlockSquares(positionsToRemove, label);

  // Captures copies, since it may run after this method has returned.
  const Callback<> refill(this, [positionsToRemove, label] {
    MyBoardManager::Instance->UnlockSquares(positionsToRemove, label);
    Match3BoardGravityController::Instance->FindSquareGravities(positionsToRemove);
  });
  const DropItemType powerUp = fittedTemplate.itemtemplate->powerBoost;
  if (powerUp == DropItemType::None) {
    ClearAway(std::move(bare), refill);
  } else {
    MergeInto(center, powerUp, std::move(bare), refill);
  }
  return true;
}
