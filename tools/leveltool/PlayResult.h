#pragma once

#include <array>
#include <cstdint>
#include <memory>

enum class Match3TargetItemEnum;
struct CandyLevelData;

// A play to be made.
struct PlayOrder {
  std::shared_ptr<const CandyLevelData> level;
  uint64_t seed = 0;
  // If the level's own moves are not enough, the play goes on until this many moves have been made in total. This shows
  // how many moves a win would have needed.
  int ampleMoves = 0;
  // In seconds. The player moves at this pace, even while pieces are falling. If 0, the player waits until the board is
  // at rest.
  float secondsPerMove = 0;
};

// The result of a play. It has only plain data, because one process writes it and another one reads it.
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
  // The goals that were not met when the level's own moves were used up.
  std::array<OpenGoal, 6> openGoals{};
  // The first error in the log. If the play hangs, the reason and the board.
  std::array<char, 4000> trouble{};
};
