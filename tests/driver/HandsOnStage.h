#pragma once

#include <functional>
#include <string>

#include "tests/driver/GuestStage.h"

// Plays the guest's tasks in this order: wash, hair, colour, face, outfit, extra. Always picks the second option. When
// a task has to be done by hand and waits for that, calls `work` with its name. Stops there if `work` returns false.
void WalkHandsOnTasks(Game& game, GuestStage& stage, const std::function<bool(const std::string& thing)>& work);
