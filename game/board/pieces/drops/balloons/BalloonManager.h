#pragma once

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// While a balloon goal is open: after every move each balloon rises one square, those under the top edge are lost, and
// the candies on the marked squares turn into new ones.
class BalloonManager final : public BoardManager<BalloonManager> {
 public:
  // Whether the balloon has risen, and where it is.
  using Step = std::pair<bool, SquarePos>;

  struct PopBalllon {
    // The balloon deflates, and counts for no goal.
    static void PopBalloon(MyBoardItemSquareModel& Item);
  };

  static bool IsTargetCompleted();
  // In the level's order.
  static std::vector<SquarePos> GetBalloonsToSwap();

  void Init(const CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void Clear() override;
  // Each balloon owes the move a rise, and each marked square a balloon. They pay as soon as nothing else happens on
  // their squares, so it makes no difference how quickly the next move follows.
  void RegisterMove() override;
  bool IsCurrentLevelBalloonLevel();

  // One balloon's step. `OnComplete` hears of its old square at once, and of its new one when it has risen.
  void Swap(SquarePos basePos, Callback<Step> OnComplete);
  void TrySpawn(SquarePos Pos);

 private:
  // Runs until the board rests.
  Routine StartSwapAction();
  // What can be paid in this frame.
  void Spawn();
  void SwapNow();
  void OnRisen(SquarePos basePos, Callback<Step> OnComplete);
  static void OnStepDone(SquarePos basePos, SquarePos position);

  std::vector<SquarePos> _balloonSpawnPositions;
  // None until it has been asked for.
  std::optional<bool> IsCurrentBalloonLevel;
  Running settling;
  // By the balloon's container, and by the marked square.
  std::map<int, int> owedRises;
  std::map<SquarePos, int> owedBalloons;
};
