#pragma once

#include <initializer_list>

#include "engine/time/Routine.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class Match3TargetItemEnum;

// What many kinds of pieces and obstacles need from the board and its goals.
namespace BoardChores {

// True while any animation keeps the board busy (see BoardAnimationTrackMaster).
bool IsBusy();
// These two wait until the board is idle. The first checks in every frame, the second ten times a second.
Routine WaitUntilIdle();
Routine PollUntilIdle();

// True if the level has this goal, even if it is already met.
bool HasGoal(Match3TargetItemEnum goal);
// True if the goal is met. Pieces that are still flying to it do not count. False if the level has no such goal.
bool IsGoalMet(Match3TargetItemEnum goal);
// Lets a piece fly from `from`, in world coordinates, to the goal. Does nothing if the goal needs no more.
void SendToGoal(Vec3 from, Match3TargetItemEnum goal);

// Runs gravity on each of these squares. Empty squares are refilled, and pieces fall if there is room below.
void RunGravity(std::initializer_list<SquarePos> squares);

}  // namespace BoardChores
