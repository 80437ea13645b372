/*
 * Decides where a propeller or boomerang flies. GetTargetForPropeller goes over the playable
 * squares, drops those that are locked or have enough flights, and draws one of the squares with
 * the highest score. A score is the sum of what obstacles, piece, exit path, ice, block and carpet
 * give, and goals or a candy collector multiply the parts by large factors. The small base scores
 * thus only decide between squares of the same urgency. The search reads the reservations and
 * locks made by the code that starts the flights, so their order matters.
 */
#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/time/Random.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/pieces/obstacles/ladybugs/JarRedBugManager.h"
#include "game/board/pieces/obstacles/letterbox/LetterBoxManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"

using namespace CandyDropItemTypeExtensions;
using namespace PowerUpBoard;

namespace {

using Goal = Match3TargetItemEnum;
using Obstacle = ObstacleItemType;
using Square = MyBoardItemSquareModel;
// Large enough for a score that is multiplied by both factors below.
using Score = int64_t;

constexpr Score kForGoal = PropellerConsumer::targetMultiplier;
constexpr Score kForCollector = PropellerConsumer::candyCollectorTargetMultiplier;

constexpr int kCandyScore = 11;
constexpr int kLadybugCandyScore = 52;
constexpr int kPowerUpScore = 18;
constexpr int kFlyingPieceScore = 20;
constexpr int kFruitScore = 500;
constexpr int kCollectibleScore = 700;
constexpr int kTrappedCollectibleScore = 2100;
constexpr int kBelowCollectibleScore = 950;
constexpr int kBusyBelowCollectibleScore = 5000;
constexpr int kHiddenKulfiScore = 450;
constexpr int kBareFloorScore = 350;
constexpr int kLadybugScore = 400;

constexpr int kCrateScore = 600;
constexpr int kJamCupsScore = 10;
constexpr int kJamCupsBonus = 5;
constexpr int kPieScore = 656;
constexpr int kCreamMachineScore = 305;
constexpr int kBlockHitScore = 200;
constexpr int kMainSquareScore = 200;
constexpr int kLongBlockScore = 100;

constexpr std::pair<DropItemType, Goal> kCollectibles[] = {
    {DropItemType::BlueCup, Goal::BlueCup},
    {DropItemType::Penguin, Goal::Penguin},
    {DropItemType::LeafAndTeddy, Goal::LeafAndTeddy},
};

Match3MyTargetItemManager& Goals() { return *Match3MyTargetItemManager::Instance; }

bool IsOpen(Goal goal) {
  // A bonus level has no goal for coins, but they always count there.
  if (goal == Goal::CoinObstacle) return Goals().IsCurrentLevelBonusLevel();
  return Goals().IsTarget(goal) && Goals().CanAdd(goal);
}

// Returns the factor for the score of something that counts for this goal. 0 if neither the goal nor a candy collector
// needs it.
Score FactorFor(Goal goal) {
  // The goal is asked first, so something that both need gets 300 here and not 10000. Only
  // WithDrop can apply both factors.
  if (IsOpen(goal)) return kForGoal;
  return Goals().IsCandyCollectorTargetItem(goal) ? kForCollector : 0;
}

Goal GoalOf(Obstacle type) { return BoardCandyObstacleItemTypeExtension::GetTargetTypeForObstacle(type); }

// Rockets, boomerangs and balloons come in several types that share one goal, so they are tested
// first. The cast at the end needs the same number in both enums for the pieces that reach it.
Goal GoalOf(DropItemType type) {
  if (IsAnyKindOfRocket(type)) return Goal::Rocket;
  if (CheckBoomerangAt(type)) return Goal::Boomerang;
  return CheckBalloonAt(type) ? Goal::Balloon : Goal(type);
}

const BoardCandyObstacleItemModel* IceAt(SquarePos position) {
  return MyChocoKulfiManager::Instance ? MyChocoKulfiManager::Instance->GetIceObstacle(position).get() : nullptr;
}

// Adds up all layers on the square, not just the top one. A layer worth 10 gives 3000 for an open
// goal, 100000 for a collector and 10 if nobody needs it. Chests and money banks get the goal's
// factor even then.
Score ObstaclesScore(const Square& square) {
  if (!square.container) return 0;
  Score score = 0;
  for (const ObstacleModelPtr& obstacle : square.container->obstaclesItemModel) {
    const bool givesCoins = IsOneOf(obstacle->type, {Obstacle::ChestObstacle1, Obstacle::MoneyBankObstacle});
    const Score factor = FactorFor(GoalOf(obstacle->type));
    score += PropellerConsumer::GetPropellerTargetScore(obstacle->type) * (factor ? factor : givesCoins ? kForGoal : 1);
  }
  return score;
}

// Adds the piece to the score of the obstacles. A candy gives 11, or 3300 for an open goal. If a
// collector wants it too and no obstacle covers it, the whole sum is multiplied again, to
// 33000000.
Score WithDrop(Score score, const Square& square) {
  if (!square.HasDropItem()) return score;
  const DropItemType type = square.DropItem()->type;
  const Goal goal = GoalOf(type);
  const Score own = PropellerConsumer::GetPropellerTargetScore(type);
  if (MyPowerBoostHandler::IsPowerBoost(square)) {
    // A power-up counts only for an open goal, with 18 * 300 = 5400. Otherwise it adds nothing.
    return IsOpen(Goal::AnyPowerUp) || IsOpen(goal) ? score + own * kForGoal : score;
  }
  if (DropCandyItemManager::LeavesAtExit(type)) {
    // A piece that leaves at an exit is worth a hit only while an obstacle holds it: 2100 * 300 =
    // 630000. When it lies free, it adds nothing.
    return square.HasObstacleItem() ? score + kTrappedCollectibleScore * kForGoal : score;
  }
  score += IsOpen(goal) ? own * kForGoal : own;
  return Goals().IsCandyCollectorTargetItem(goal) && !square.HasObstacleItem() ? score * kForCollector : score;
}

// The score for clearing the way of pieces that must leave the board at an exit.
Score ExitScore(const Square& square) {
  Score score = 0;
  for (const auto& [type, goal] : kCollectibles) {
    const bool isInTheWay = square.HasObstacleItem() || (square.HasDropItem() && square.DropItem()->type != type);
    const int above = isInTheWay && IsOpen(goal) ? PropellerConsumer::SearchCookie(square.pos) : 0;
    // The number of pieces above isn't multiplied, so it only separates similar squares. Two
    // pieces give 2 + 950 * 300 = 285002. Each open goal of this kind adds its own share.
    if (above > 0) score += above + kBelowCollectibleScore * kForGoal;
  }
  return score;
}

// True for an ordinary piece with a collectible somewhere above it, while a collectible goal is
// open. GetTargetForPropeller uses it to keep squares that IsCandidate has refused.
bool IsExitPoint(const Square& square) {
  if (!square.HasDropItem() || DropCandyItemManager::LeavesAtExit(square.DropItem()->type)) return false;
  return std::ranges::any_of(kCollectibles, [](const auto& collectible) { return IsOpen(collectible.second); }) &&
         PropellerConsumer::SearchCookie(square.pos) > 0;
}

Score IceScore(const Square& square) {
  const BoardCandyObstacleItemModel* const ice = IceAt(square.pos);
  if (!ice) return 0;
  Score score = PropellerConsumer::GetPropellerTargetScore(ice->type);
  // A power-up on the ice halves its base score before the goal's factor. The division drops the
  // remainder, so 15 becomes 7.
  if (MyPowerBoostHandler::IsPowerBoost(square)) score /= 2;
  if (Goals().IsTarget(GoalOf(ice->type))) score *= kForGoal;
  // The bonus for a hidden kulfi is added after the multiplication. It is 450 * 300 = 135000
  // whether or not the ice is a goal itself.
  return MyChocoKulfiManager::Instance->ContainsChocoKulfi(square.pos) ? score + kHiddenKulfiScore * kForGoal : score;
}

// Looks only at creams that the machine still holds. An open goal wins at once with 300, even if a
// collector wanted the cream before it. Without either the factor is 1, so the machine keeps its
// base score. The loop ends at the shorter list.
Score CreamFactor(const SquareGroupBlockModel& machine) {
  constexpr Goal kCreams[] = {Goal::WhiteCream, Goal::YellowCream};
  Score factor = 1;
  for (size_t i = 0; i < std::min(std::size(kCreams), machine.itemAmounts.size()); ++i) {
    if (machine.itemAmounts[i] <= 0) continue;
    if (IsOpen(kCreams[i])) return kForGoal;
    factor = std::max(factor, FactorFor(kCreams[i]));
  }
  return factor;
}

// Returns the square's score together with that of its block. Most blocks add theirs only on one of their squares, so
// that they count as one target.
Score WithBlock(Score score, const Square& square) {
  const SquareGroupBlockModel* const block = BlockAt(square.pos);
  if (!block) return score;
  using enum SquareGroupBlockType;
  const SquareGroupBlockType type = block->type;
  const Score left = block->GetCommitedDurability();
  const bool isMain = square.pos == block->mainPosition;

  // From here on some cases replace the score instead of adding to it. A square of these blocks
  // then loses what its piece, obstacles and ice gave.
  if (type == CandyCollectorBlock) return 0;
  if (type == IceFreezerBlock || (type == HenBlock && left <= 0)) return isMain ? kMainSquareScore : 0;
  if (IsOneOf(type, {WoodCutter, BlueCartoon, PillerBalloon})) return isMain ? kMainSquareScore : kLongBlockScore;
  if (left <= 0) return score;

  const Goal goal = SquareGroupBlockManager::GetTargetTypeForSquareGroupBlock(type);
  const Score ifOpen = IsOpen(goal) ? kForGoal : 0;
  switch (type) {
    case MilkBottlesBlock:
    case HenBlock: return score + kCrateScore * FactorFor(goal);
    case JamCupsBlock:
      if (square.pos != block->mainPosition + SquarePos::Right || FactorFor(goal) == 0) return score;
      // Fewer hits left give a higher score, so a block that is nearly done comes first. For an
      // open goal with 2 left this adds 3000 - 2 + 5 = 3003.
      return score + kJamCupsScore * FactorFor(goal) - left + kJamCupsBonus;
    // With 4 left and an open goal this adds 300 * 652 = 195600, and more as the pie gets smaller.
    // The other squares give 0, so the flight goes to the main one.
    case StraberryPieBlock: return isMain ? score + ifOpen * (kPieScore - left) : 0;
    case WhiteYellowCreamMachine: return isMain ? score + kCreamMachineScore * CreamFactor(*block) : 0;
    case FlowerSeedBlock:
    case ChocoKulfiBlock:
    // Here more hits left score higher: 3 left with an open goal add 3 * 300 * 200 = 180000.
    case PurpleChocolateBlock: return isMain ? score + left * ifOpen * kBlockHitScore : 0;
    default: return score;
  }
}

// Carpet on a bare square is worth 350 * 300 = 105000. It is worth nothing under an obstacle that
// stops carpet, unless that obstacle is a goal itself.
Score CarpetScore(const Square& square) {
  if (!Goals().IsTarget(Goal::BackCarpet) || HasCarpet(square.pos)) return 0;
  const BoardCandyObstacleItemModel* const top = square.PriorObstacle();
  const bool isPointless = top && !square.container->AllowBackCarpetSpread() && !Goals().IsTarget(GoalOf(top->type));
  return isPointless ? 0 : kBareFloorScore * kForGoal;
}

// Tells whether the first lock on the square comes from SinglePropeller. The text must match the
// end of the key used there.
bool IsPropellerConsumeSquare(SquarePos position) {
  return MyBoardManager::Instance->GetFirstLockKey(position).ends_with("ConsumePropellerExplosion");
}

}  // namespace

SquarePos PropellerConsumer::GetTargetForPropeller(SquarePos start) const {
  const bool hasBackCarpet = HasCarpet(start);
  Squares best;
  int bestScore = 0;
  for (const Square& square : *MyBoardManager::Instance) {
    if (!square.IsPlayable()) continue;
    const bool isCandidate = IsCandidate(square, start);
    if (!isCandidate && !IsExitPoint(square)) continue;
    // A refused square with a collectible above gets a fixed 5000. That beats a candy for a goal
    // with 3300, but not a power-up for a goal with 5400.
    const int score = isCandidate ? GetTargetScoreForSquare(square, hasBackCarpet) : kBusyBelowCollectibleScore;
    if (score < bestScore) continue;
    // The exchange stores the new score and returns the old one. A higher score empties the list,
    // an equal one joins it: 11, 3300, 3300 leaves the last two squares.
    if (score > std::exchange(bestScore, score)) best.clear();
    best.push_back(square.pos);
  }
  return best.empty() ? start : best[size_t(Random::Range(0, int(best.size())))];
}

bool PropellerConsumer::IsCandidate(const Square& square, SquarePos start) const {
  const int hitable = GetHitableCount(square);
  const auto flights = selectedPropellerTargetHits.find(square.pos);
  // Without a flight there is no entry, so even a square with nothing to wear down can be chosen
  // once. After that 1 >= 0 refuses it. With 3 hits to take, the fourth flight is refused.
  if (flights != selectedPropellerTargetHits.end() && flights->second >= hitable) return false;
  const bool isLocked = MyBoardManager::Instance->IsLocked(square.pos);
  if (square.pos != start) return !isLocked;
  // The start is cleared at take-off, so it is a candidate only if a layer there can take hits.
  // Its own propeller's lock is allowed, another lock isn't.
  return hitable > 0 && (!isLocked || IsPropellerConsumeSquare(start));
}

int PropellerConsumer::GetTargetScoreForSquare(const Square& square, bool hasBackCarpet) {
  if (square.HasRedBugOnCandy()) return kLadybugScore;
  Score score = WithDrop(ObstaclesScore(square), square);
  // The block comes last because it can replace the sum of all parts before it. The carpet is
  // added afterwards and so counts even where the block gives 0.
  score = WithBlock(score + ExitScore(square) + IceScore(square), square);
  if (hasBackCarpet) score += CarpetScore(square);
  // Caps the score instead of letting it wrap to a negative number. Squares above the limit of int
  // count as equal.
  return int(std::min<Score>(score, std::numeric_limits<int>::max()));
}

int PropellerConsumer::GetPropellerTargetScore(Obstacle type) {
  if (IsBetween(type, Obstacle::SunFlower1, Obstacle::SunFlower3) && !IsOpen(Goal::SunFlower)) return 0;
  const LetterBoxManager* const letterBoxes = LetterBoxManager::Instance;
  if (type == Obstacle::LetterBoxCandy1 && letterBoxes && letterBoxes->AllPermanentlyClosed) return 0;
  const ObstacleLayer* const layer = ObstacleFamilies::LayerOf(type);
  return layer ? layer->propellerScore : 0;
}

int PropellerConsumer::GetPropellerTargetScore(DropItemType type) {
  const JarRedBugManager* const jars = JarRedBugManager::Instance;
  // This must precede the test for colours, so that the higher score for these levels applies.
  if (type == DropItemType::OrangeColor && jars && jars->IsJarRedBugLevel) return kLadybugCandyScore;
  if (CheckColorAt(type)) return kCandyScore;
  if (DropCandyItemManager::LeavesAtExit(type)) return kCollectibleScore;
  if (MyPowerBoostHandler::IsPowerBoost(type)) return kPowerUpScore;
  if (type == DropItemType::PinkFruit) return kFruitScore;
  if (!CheckBoomerangAt(type) && !CheckBalloonAt(type)) return 0;
  const bool isUnfinished = Goals().IsTargetItemComplete(GoalOf(type));
  return isUnfinished ? 0 : kFlyingPieceScore;
}

// Adds in 64 bits and caps the sum, so large durabilities can't overflow. A missing layer counts
// as 0: an obstacle with 2 and ice with 1 make 3.
int PropellerConsumer::GetHitableCount(const Square& square) {
  const auto durabilityOf = [](const auto* layer) { return Score(layer ? layer->durability : 0); };
  const Score sum =
      durabilityOf(BlockAt(square.pos)) + durabilityOf(square.PriorObstacle()) + durabilityOf(IceAt(square.pos));
  return int(std::min<Score>(sum, std::numeric_limits<int>::max()));
}

// The square itself is counted too. From a portal's exit the search goes on at its entrance,
// otherwise one square up. It ends after a spawn zone, at the edge or at a square it has already
// passed.
int PropellerConsumer::SearchCookie(SquarePos position) {
  const MyMatch3ItemSpawnController& portals = *MyMatch3ItemSpawnController::Instance;
  int count = 0;
  // Remember the squares that were passed, because portals can lead in a circle.
  Squares passed;
  while (IsRealSquare(position) && std::ranges::count(passed, position) == 0) {
    passed.push_back(position);
    if (DropCandyItemManager::LeavesAtExit(MyPowerBoostHandler::GetPowerBoostType(position))) ++count;
    if (position.squareItemModel()->isSpawnZone) break;
    position = portals.IsMatch3PortalOutPoint(position) ? portals.GetMatch3PortalInPointOf(position)
                                                        : position + SquarePos::Up;
  }
  return count;
}
