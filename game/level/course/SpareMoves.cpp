/*
 * Plays the show after a win on a rough copy of the board and counts what it clears and fires.
 * Foresee starts with the power-ups already there. In each round it adds new ones on the squares
 * from Targets, then fires them all through Sketch, which writes straight into the tally it was
 * given. Target squares come from the real board, while clearing, refilling and matching change
 * only the sketch.
 */
#include "game/level/course/SpareMoves.h"

#include <algorithm>
#include <unordered_map>
#include <unordered_set>

#include "engine/time/RandomRestart.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/pieces/drops/DropCandyItemModel.h"
#include "game/board/powerups/MyPowerBoostHandler.h"

namespace {

using Squares = std::vector<SquarePos>;

struct PlacedPowerUp {
  SquarePos square;
  DropItemType kind;
};
using PowerUps = std::vector<PlacedPowerUp>;

// So many candies always stay what they are.
constexpr int kCandiesKept = 10;
// In the order in which they are taught: the rockets are known at level 2, then one more with each level.
constexpr DropItemType kPowerUps[] = {DropItemType::RocketHorizontal, DropItemType::RocketVertical,
                                      DropItemType::Propeller, DropItemType::Bomb};
constexpr int kRocketKinds = 2;
// In the show pieces fall while the power-ups go off, and match where they land. These two make a sketch bring as much.
constexpr int kFiredUntilRefill = 10;
constexpr int kCascades = 2;

// The bare candies of the board. Cleared squares are filled with new ones, which is what falling comes to.
class Sketch {
 public:
  explicit Sketch(ShowTally& tally) : tally(tally) {
    for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
      if (square.IsPlayable() && square.IsEmpty()) cleared.push_back(square.pos);
      // Covered pieces, power-ups and pieces that power-ups don't affect stay out of `candies`, so
      // Clear passes over them without counting.
      const DropCandyItemModel* const piece = square.HasObstacleItem() ? nullptr : square.DropItem();
      if (piece && !piece->IsPowerBoost && piece->candyAffectedByPowerUp) candies[square.pos] = piece->type;
    }
    FinishBlasts();
  }

  void MakeRoom(SquarePos square) { candies.erase(square); }

  void Fire(const PowerUps& powerUps) {
    int fired = 0;
    for (const auto& [square, kind] : powerUps) {
      ++tally.Of(kind).fired;
      for (const SquarePos reached : ReachOf(square, kind)) Clear(reached);
      // A power-up isn't in `candies`, so Clear would skip its square. It is listed here to be
      // refilled like the others.
      cleared.push_back(square);
      // With 25 power-ups, the board refills after the 10th and the 20th, and Settle does it after
      // the last five.
      if (++fired % kFiredUntilRefill == 0) Refill();
    }
    Settle();
  }

 private:
  // The board is about to be hidden, and with it what goes off there: that holds the resting pieces it would clear.
  void FinishBlasts() {
    for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
      if (square.IsStable() && MyBoardManager::Instance->IsLocked(square.pos)) Clear(square.pos);
    }
    for (const auto& [target, flights] : MyPowerBoostHandler::Instance->PropellerConsumer.selectedPropellerTargetHits) {
      Clear(target);
    }
    Settle();
  }

  static Squares ReachOf(SquarePos square, DropItemType kind) {
    switch (kind) {
      case DropItemType::Bomb: return BombConsumer::GetBombTriggerPositions(square);
      // DrawKinds never draws this kind, so this case serves those that are already on the board.
      case DropItemType::MultiColorBooster:
        return MultiColorBoosterConsumer::GetMultiColorBoosterTriggerPositions(DropItemType::None, true, true);
      case DropItemType::Propeller: {
        Squares reach = PropellerConsumer::GetPropellerTriggerPositions(square);
        reach.push_back(MyPowerBoostHandler::Instance->PropellerConsumer.GetTargetForPropeller(square));
        return reach;
      }
      // Any other kind is treated as a rocket, so a new power-up needs its own case above.
      default: return RocketConsumer::GetRocketTriggerPositions(square, kind);
    }
  }

  void Clear(SquarePos square) {
    // Taking the candy out makes a square count once until it is refilled, even if several blasts
    // reach it.
    const auto candy = candies.extract(square);
    if (!candy) return;
    ++tally.Of(candy.mapped()).cleared;
    cleared.push_back(square);
  }

  void Refill() {
    for (const SquarePos square : std::exchange(cleared, {})) {
      candies[square] = DropItemType(Random::Range(int(DropItemType::BlueColor), int(DropItemType::RedColor) + 1));
    }
  }

  void Settle() {
    Refill();
    for (int i = 0; i < kCascades; ++i) {
      // Matches returns a finished set, so clearing one match can't break another that shares a
      // square with it, nor disturb the search through `candies`.
      for (const SquarePos square : Matches()) Clear(square);
      Refill();
    }
  }

  DropItemType At(SquarePos square) const {
    const auto candy = candies.find(square);
    return candy == candies.end() ? DropItemType::None : candy->second;
  }

  std::unordered_set<SquarePos> Matches() const {
    std::unordered_set<SquarePos> matched;
    for (const auto& [square, kind] : candies) {
      for (const SquarePos way : {SquarePos::Up, SquarePos::Right}) {
        // Looking up and right from each candy finds every row of three once. A row of four is
        // found as two overlapping threes, and the set keeps its four squares.
        const SquarePos row[] = {square, square + way, square + way + way};
        const bool isMatch = std::ranges::all_of(row, [&, kind = kind](SquarePos other) { return At(other) == kind; });
        if (isMatch) matched.insert(std::begin(row), std::end(row));
      }
    }
    return matched;
  }

  ShowTally& tally;
  std::unordered_map<SquarePos, DropItemType> candies;
  Squares cleared;
};

}  // namespace

std::vector<SquarePos> SpareMoves::Targets(int moves) {
  std::vector<SquarePos> squares = PowerUpSquares::Candidates();
  // With 14 candidates and 6 moves, 4 squares remain; with 30 candidates, 6; with 10 or fewer,
  // none. The result is never larger than the list, so resize only shortens it.
  squares.resize(size_t(std::clamp(int(squares.size()) - kCandiesKept, 0, std::max(moves, 0))));
  return squares;
}

std::vector<DropItemType> SpareMoves::DrawKinds(int moves) {
  // Level 3 gives 3, so the draw is among both rockets and the propeller. Level 1 still gives 2,
  // and from level 4 on all four can come.
  const int known = std::clamp(MyCandyLevelMaster::Instance->currentLevelNo, kRocketKinds, int(std::size(kPowerUps)));
  std::vector<DropItemType> kinds(size_t(std::max(moves, 0)));
  for (DropItemType& kind : kinds) kind = kPowerUps[Random::Range(0, known)];
  return kinds;
}

ShowTally SpareMoves::Foresee(std::span<const DropItemType> spare) {
  const RandomAside drawsNothing;
  ShowTally tally{.movesLeft = int(spare.size())};
  Sketch sketch(tally);
  PowerUps powerUps;
  for (const SquarePos square : PowerUpSquares::Uncovered()) {
    powerUps.emplace_back(square, square.squareItemModel()->DropItem()->type);
  }
  while (true) {
    const Squares targets = Targets(int(spare.size()));
    for (const SquarePos square : targets) {
      // Targets returns no more squares than there are moves, so `spare` can't run empty here.
      const DropItemType kind = spare.back();
      spare = spare.first(spare.size() - 1);
      // A new power-up counts as a piece of its kind, too.
      ++tally.Of(kind).cleared;
      sketch.MakeRoom(square);
      powerUps.emplace_back(square, kind);
    }
    // No power-up on the board and no new one placed: either the moves are used up or there is no
    // room for them.
    if (powerUps.empty()) return tally;
    sketch.Fire(std::exchange(powerUps, {}));
    // With 5 moves and room for 2 a round, this adds 3, 1 and 0 to the first 5, which makes 9.
    tally.movesLeft += int(spare.size());
  }
}
