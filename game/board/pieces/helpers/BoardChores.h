#pragma once

#include <initializer_list>

#include "engine/time/Routine.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

enum class Match3TargetItemEnum;

// What many kinds of pieces and obstacles ask of the board and its goals.
namespace BoardChores {

// Whether any animation key is held.
bool IsBusy();
// Both waits end at once on an idle board. WaitUntilIdle looks in every frame, PollUntilIdle ten times a second.
Routine WaitUntilIdle();
Routine PollUntilIdle();

// Met or not.
bool HasGoal(Match3TargetItemEnum goal);
// False for what is no goal of the level. What still flies does not count.
bool IsGoalMet(Match3TargetItemEnum goal);
// One goal piece flies from that point of the world, if the level wants it.
void SendToGoal(Vec3 from, Match3TargetItemEnum goal);

// Asks for gravity on each of them.
void Refill(std::initializer_list<SquarePos> squares);

}  // namespace BoardChores
