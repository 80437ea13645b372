#pragma once

#include <array>
#include <cstdint>
#include <memory>

enum class Match3TargetItemEnum;
struct CandyLevelData;

// One play that is asked for.
struct PlayOrder {
  std::shared_ptr<const CandyLevelData> level;
  uint64_t seed = 0;
  // A play that is lost goes on up to so many moves, to learn how many it would have needed.
  int ampleMoves = 0;
  // Seconds from one move to the next, on a board that may still be falling. 0 waits for its rest.
  float secondsPerMove = 0;
};

// How it went. Plain bytes, because it travels between processes.
struct PlayResult {
  NAMED_ENUM_IN_CLASS(End, NotPlayed, GoalsMet, OutOfMoves, Hang, Crash);

  struct OpenGoal {
    Match3TargetItemEnum goal{};
    int missing = 0;
  };

  End end = End::NotPlayed;
  int movesMade = 0;
  int shuffles = 0;
  int frames = 0;
  // As they stood when the level's own moves were used up.
  std::array<OpenGoal, 6> openGoals{};
  // The first error of the log, or why the play did not end, with the board.
  std::array<char, 4000> trouble{};
};
