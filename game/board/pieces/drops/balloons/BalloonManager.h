#pragma once

#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/time/Routine.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// Moves the balloons, as long as a goal needs them. After each move of the player every balloon rises by one square,
// and those that have reached the top edge are lost. The candies on the level's spawn points turn into new balloons.
class BalloonManager final : public BoardManager<BalloonManager> {
 public:
  // Whether the balloon has risen, and the square where it is now.
  using Step = std::pair<bool, SquarePos>;

  struct PopBalllon {
    // Lets the balloon deflate and disappear. It counts for no goal.
    static void PopBalloon(MyBoardItemSquareModel& Item);
  };

  static bool IsTargetCompleted();
  // Returns the squares of all balloons, in the level's order.
  static std::vector<SquarePos> GetBalloonsToSwap();

  void Init(const CandyLevelModelData& levelModel);
  void InitLevel(CandyLevelModelData& level) override { Init(level); }
  void Clear() override;
  // Notes that every balloon must rise once more, and that every spawn point must create one more balloon. Both happen
  // as soon as nothing falls or matches on their squares. So quick moves have the same result as slow ones.
  void RegisterMove() override;
  bool IsCurrentLevelBalloonLevel();

  // Lets a balloon rise by one square, if it can. Calls `OnComplete` at once with the old square, and again with the
  // new one when the balloon has risen.
  void Swap(SquarePos basePos, Callback<Step> OnComplete);
  void TrySpawn(SquarePos Pos);

 private:
  // Lets balloons rise and creates new ones until the board is idle.
  Routine StartSwapAction();
  // These two do what is possible in this frame, and leave the rest for the next frames.
  void Spawn();
  void SwapNow();
  void OnRisen(SquarePos basePos, Callback<Step> OnComplete);
  static void OnStepDone(SquarePos basePos, SquarePos position);

  std::vector<SquarePos> _balloonSpawnPositions;
  // Empty until IsCurrentLevelBalloonLevel is called.
  std::optional<bool> IsCurrentBalloonLevel;
  Running settling;
  // The first is how often each balloon must still rise, by its container's id. The second is how many balloons each
  // spawn point must still create.
  std::map<int, int> owedRises;
  std::map<SquarePos, int> owedBalloons;
};
