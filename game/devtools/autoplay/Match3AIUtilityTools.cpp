/*
 * Values the squares of the board, scores possible moves with these values and carries moves out
 * through Match3UserControls. CalculateSquarePositionFeatures fills featureSquarePositionMap, and
 * GetValue reads it for the functions that turn hints into CandySwapInfo. The map is a snapshot,
 * so it must be rebuilt after the board has changed and before moves are scored. PerformBestMove
 * chooses among the scored moves, PerformMove translates the choice into a swap or a double click.
 * IsPerformLastMovesAutoPlayAction is a separate path for the end of a level that prefers what
 * lies nearest to a goal.
 */
#include "game/devtools/autoplay/Match3AIUtilityTools.h"

#include <algorithm>

#include "engine/time/Random.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/input/Match3UserControls.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/powerups/bomb/BombConsumer.h"
#include "game/board/powerups/multicolour/MultiColorBoosterConsumer.h"
#include "game/board/powerups/propeller/PropellerConsumer.h"
#include "game/board/powerups/rocket/RocketConsumer.h"
#include "game/level/course/Match3GameplayStateManager.h"

using enum DropItemType;
using CandyDropItemTypeExtensions::IsAnyKindOfRocket;
using CandyDropItemTypeExtensions::IsPowerUp;

namespace {

constexpr float kWeightOfOwnSquare = 100;
constexpr float kMergeMultiplier = 1.25f;
constexpr int kRandomAttempts = 20;
constexpr int kLastMoves = 5;

// Returns None both for a position without a square and for a square without a piece, so callers
// can pass positions outside the board.
DropItemType KindAt(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square && square->HasDropItem() ? square->DropItem()->type : None;
}

float WeightOf(DropItemType kind) { return kind == Propeller ? Match3AIUtilityTools::PropellerMultiplier : 1; }

template <class Squares>
float ValueOf(const Squares& squares) {
  float sum = 0;
  // A square that is listed twice in a vector counts twice. The set from GetSwapEffectedSquares
  // counts it once.
  for (const SquarePos square : squares) sum += Match3AIUtilityTools::GetValue(square);
  return sum;
}

std::vector<SquarePos> StruckByMultiColor(DropItemType partner) {
  return MultiColorBoosterConsumer::GetMultiColorBoosterTriggerPositions(partner, false, true);
}

std::vector<SquarePos> RocketPairSquares(SquarePos primary, SquarePos secondary) {
  const DropItemType across = primary.SquareRow == secondary.SquareRow ? RocketVertical : RocketHorizontal;
  const std::vector<SquarePos> row = RocketConsumer::GetRocketTriggerPositions(secondary, RocketHorizontal);
  std::vector<SquarePos> squares = row;
  for (const auto& line : {row, RocketConsumer::GetRocketTriggerPositions(primary, across)})
    squares.insert(squares.end(), line.begin(), line.end());
  return squares;
}

bool CanSwapInto(SquarePos from, SquarePos to) {
  const MyBoardItemSquareModel* const square = to.squareItemModel();
  // A wall between the two squares blocks the swap even if the target itself could take part in
  // one.
  if (!square || square->IsEmpty() || !square->IsSwapableItem() || Walls::AnyBetween(to, from)) return false;
  // An obstacle in front of the piece forbids the swap unless its allowSame is set.
  return !square->PriorObstacle() || square->PriorObstacle()->allowSame;
}

bool ServesGoal(const MyBoardItemSquareModel& square) {
  // Rules out empty squares before the container is dereferenced below.
  if (!square.IsPlayable() || square.IsEmpty()) return false;
  const Match3MyTargetItemManager& goals = *Match3MyTargetItemManager::Instance;
  if (square.HasDropItem() && goals.IsTargetItem(square.DropItem()->type)) return true;
  // One obstacle layer that a goal needs is enough, whatever its place among the layers.
  return std::ranges::any_of(square.container->obstaclesItemModel,
                             [&](const ObstacleModelPtr& layer) { return goals.IsAvailableInTarget(layer->type); });
}

std::optional<SquarePos> NearestToGoal(std::span<const SquarePos> powerUps) {
  // With no unfinished goal there is nothing to be near to, and the caller falls back to its
  // normal choice.
  if (Match3MyTargetItemManager::Instance->GetUnfinishedTargets().empty()) return std::nullopt;
  std::optional<SquarePos> nearest;
  float least = 0;
  for (const SquarePos powerUp : powerUps) {
    for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
      const float distance = powerUp.EuclideanDistanceTo(square.pos);
      // The cheap distance test comes first and spares the goal check for squares that can't
      // improve the result. Because of `>=`, the earlier power-up wins a tie: of two at distance
      // 2, the first in the list stays.
      if ((nearest && distance >= least) || !ServesGoal(square)) continue;
      nearest = powerUp;
      least = distance;
    }
  }
  return nearest;
}

}  // namespace

void Match3AIUtilityTools::CalculateSquarePositionFeatures() {
  featureSquarePositionMap.clear();
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    // This pass only creates the entries. The second pass adds to existing entries, so they must
    // all be there before the first square spreads its worth.
    if (square.IsPlayable()) AddSquarePositionFeature(square.pos, 0);
  }
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (square.IsPlayable()) CalculateSquarePositionFeature(square.pos);
  }
}

void Match3AIUtilityTools::CalculateSquarePositionFeature(SquarePos position) {
  // A square passes its worth on to all squares, a little less with distance. With a worth of 3 it
  // adds 100 * 3 = 300 to itself and (100 - 5) * 3 = 285 to a square that is 3 columns and 4 rows
  // away.
  const auto worth = float(GetBaseValue(TriggeredSourceType::PowerBoost, position));
  for (auto& [square, value] : featureSquarePositionMap)
    value += (kWeightOfOwnSquare - position.EuclideanDistanceTo(square)) * worth;
}

// The source type has no influence on the result; the worth is the propeller's target score, or 0
// where there is no square.
int Match3AIUtilityTools::GetBaseValue(TriggeredSourceType, SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square ? PropellerConsumer::GetTargetScoreForSquare(*square, false) : 0;
}

float Match3AIUtilityTools::GetValue(SquarePos position) {
  const auto entry = featureSquarePositionMap.find(position);
  // Unplayable squares and positions outside the board have no entry and count as 0.
  // GetSwapEffectedSquares relies on this, since it adds neighbours without checking them.
  return entry == featureSquarePositionMap.end() ? 0 : entry->second;
}

CandySwapInfo Match3AIUtilityTools::SwapHintToMoveTuple(const FittedHintTemplate& hint) {
  // A match that creates a power-up gets a bonus of a quarter: squares worth 400 in sum score 500.
  const float weight = hint.itemtemplate->powerBoost == None ? 1 : kMergeMultiplier;
  return {.score = ValueOf(GetSwapEffectedSquares(hint)) * weight, .swapHint = hint};
}

std::set<SquarePos> Match3AIUtilityTools::GetSwapEffectedSquares(const FittedHintTemplate& hint) {
  // Neighbouring cells share squares, and the set removes these duplicates. A straight match of
  // three gives 3 cells and 8 neighbours, 11 squares in all.
  std::set<SquarePos> squares;
  for (const SquarePos cell : hint.SquaresAt(hint.mainPos)) {
    squares.insert(cell);
    for (const SquarePos step : SquarePos::FourNeighbours) squares.insert(cell + step);
  }
  return squares;
}

CandySwapInfo Match3AIUtilityTools::ComboHintToMoveTupleItem(const ComboHint& hint) {
  // The weights multiply, so a pair of propellers gets PropellerMultiplier twice.
  const float weight = WeightOf(KindAt(hint.primary)) * WeightOf(KindAt(hint.secondary));
  return {.score = ValueOf(GetComboEffectedSquares(hint.primary, hint.secondary)) * weight, .comboHint = hint};
}

std::vector<SquarePos> Match3AIUtilityTools::GetComboEffectedSquares(SquarePos primary, SquarePos secondary) {
  // Both rocket directions are treated as RocketHorizontal here, so each pair with a rocket needs
  // just one case.
  const auto familyAt = [](SquarePos at) { return IsAnyKindOfRocket(KindAt(at)) ? RocketHorizontal : KindAt(at); };
  const DropItemType first = familyAt(primary);
  const DropItemType second = familyAt(secondary);
  // Comparing the sorted pairs makes the order irrelevant: a rocket swapped into a bomb matches
  // the same case as a bomb swapped into a rocket.
  const auto are = [&](DropItemType a, DropItemType b) { return std::minmax(first, second) == std::minmax(a, b); };

  if (are(Bomb, Bomb)) return BombConsumer::GetBombBombTriggerPositions(secondary);
  if (are(Bomb, RocketHorizontal)) return RocketConsumer::GetBombRocketPositions(secondary);
  if (are(RocketHorizontal, RocketHorizontal)) return RocketPairSquares(primary, secondary);
  for (const DropItemType partner : {Bomb, RocketHorizontal, Propeller}) {
    if (are(MultiColorBooster, partner)) return StruckByMultiColor(partner);
  }
  if (are(MultiColorBooster, MultiColorBooster))
    return MultiColorBoosterConsumer::GetMultiColorBoosterComboTriggerPositions();
  if (are(Propeller, RocketHorizontal) || are(Propeller, Bomb))
    return PropellerConsumer::GetPropellerTriggerPositions(secondary);
  if (are(Propeller, Propeller)) return PropellerConsumer::GetPropellerPropellerTriggerPositions(secondary);
  // Reached when at least one of the two pieces is no power-up. The empty list gives the move a
  // score of 0.
  return {};
}

std::vector<CandySwapInfo> Match3AIUtilityTools::PowerUpHintToMoveTupleItem(SquarePos position) {
  const DropItemType kind = KindAt(position);
  const auto firedAt = [&](SquarePos step) {
    // Scored at the square where the power-up ends up, since a swap moves it before it fires.
    return CandySwapInfo{.score = ValueOf(GetPowerUpEffectedSquares(kind, position + step)) * WeightOf(kind),
                         .powerUpHint = position,
                         .powerUpSwapDiff = step};
  };
  // Firing in place is offered in every case. With the four directions, the result has one to five
  // moves.
  std::vector<CandySwapInfo> moves{firedAt(SquarePos::Self)};
  // The squares struck by this kind don't depend on its position, so swaps would only repeat the
  // same score.
  if (kind == MultiColorBooster) return moves;
  for (const SquarePos step : SquarePos::FourNeighbours) {
    if (CanSwapInto(position, position + step)) moves.push_back(firedAt(step));
  }
  return moves;
}

std::vector<SquarePos> Match3AIUtilityTools::GetPowerUpEffectedSquares(DropItemType type, SquarePos position) {
  switch (type) {
    case Bomb: return BombConsumer::GetBombTriggerPositions(position);
    case RocketHorizontal:
    case RocketVertical: return RocketConsumer::GetRocketTriggerPositions(position, type);
    case MultiColorBooster: return StruckByMultiColor(None);
    case Propeller: return PropellerConsumer::GetPropellerTriggerPositions(position);
    default: return {};
  }
}

std::vector<CandySwapInfo> Match3AIUtilityTools::PlainMatchesOf(std::span<const FittedHintTemplate> hints) {
  std::vector<CandySwapInfo> moves;
  for (const FittedHintTemplate& hint : hints) {
    // Plain matches are rated by the value of the square to which the piece moves, not by the sum
    // of the squares around the match.
    if (hint.itemtemplate->powerBoost == None) moves.push_back({.score = GetValue(hint.mainPos), .swapHint = hint});
  }
  return moves;
}

bool Match3AIUtilityTools::PerformBestMove(std::vector<CandySwapInfo> moves) {
  if (moves.empty()) return false;
  // subScore matters only between equal scores, because pairs are compared by their first part
  // first.
  const auto rank = [](const CandySwapInfo& move) { return std::pair(move.score, move.subScore); };
  std::ranges::stable_sort(moves, std::greater(), rank);
  // After the descending sort, the best moves stand at the front. For the ranks (4, 10), (4, 10)
  // and (3, 50) this is 2, and the draw below picks index 0 or 1.
  const auto equals = int(std::ranges::count(moves, rank(moves.front()), rank));
  if (PerformMove(moves[size_t(Random::Range(0, equals))])) return true;
  // If the board refuses the chosen move, random picks from the whole list follow, including
  // weaker moves. A refused move can be drawn again, so the number of attempts is limited.
  for (int attempt = 0; attempt < kRandomAttempts; ++attempt) {
    if (PerformMove(Random::Pick(moves))) return true;
  }
  return false;
}

bool Match3AIUtilityTools::PerformMove(const CandySwapInfo& move) {
  // The first hint that is set decides: combo, then swap, then power-up. A move without a hint
  // returns false.
  if (move.comboHint) return Swap(move.comboHint->primary, move.comboHint->secondary);
  if (move.swapHint) return Swap(move.swapHint->primaryPos, move.swapHint->mainPos);
  if (!move.powerUpHint) return false;
  // A step other than Self means that the power-up is swapped to its neighbour. Otherwise it is
  // fired where it stands by a double click.
  if (move.powerUpSwapDiff != SquarePos::Self) return Swap(*move.powerUpHint, *move.powerUpHint + move.powerUpSwapDiff);
  Match3UserControls::Instance->OnDoubleClick(*move.powerUpHint);
  return true;
}

bool Match3AIUtilityTools::Swap(SquarePos from, SquarePos to) {
  // OnSwap returns false for a combo of two power-ups, even if the board accepts it. An accepted combo either locks the
  // board or counts as a move before OnSwap returns. So compare the board's state and the number of moves before and
  // after the call.
  const auto progress = [] {
    return std::pair(Match3GameplayStateManager::Instance->BoardState(),
                     Match3LimitsDataManager::Instance->GetMadeMoves());
  };
  const auto before = progress();
  // OnSwap takes an offset rather than a target position. The state is read again only if OnSwap
  // returned false.
  return Match3UserControls::Instance->OnSwap(from, to - from) || progress() != before;
}

bool Match3AIUtilityTools::IsLastMovesAI() {
  return Match3LimitsDataManager::Instance->GetRemainingMoves() <= kLastMoves;
}

bool Match3AIUtilityTools::IsPerformLastMovesAutoPlayAction(std::span<const SquarePos> PowerUp_pos, bool IgnoreLevel) {
  // IgnoreLevel lifts the limit of the last 5 moves, so the rule then applies at any time in the
  // level.
  if (!IsLastMovesAI() && !IgnoreLevel) return false;
  const std::optional<SquarePos> nearest = NearestToGoal(PowerUp_pos);
  if (!nearest) return false;
  // The kind is looked up again because the caller supplies mere positions. If no power-up stands
  // there, a plain match is played instead.
  if (IsPowerUp(KindAt(*nearest))) return PerformMove({.powerUpHint = nearest});
  std::vector<CandySwapInfo> matches = PlainMatchesOf(GameplayCandyHintsManager::Instance->CheckAllSwapHints());
  if (matches.empty()) return false;
  PerformBestMove(std::move(matches));
  return true;
}
