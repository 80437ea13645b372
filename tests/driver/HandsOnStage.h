#pragma once

#include <functional>
#include <string>

#include "tests/driver/GuestStage.h"

// Takes the guest of an episode through wash, hair, colour, face, outfit and extra, always with the second option.
// `work` is called for each of these that is done by hand, when its task has just been armed; false ends the walk
// there.
void WalkHandsOnTasks(Game& game, GuestStage& stage, const std::function<bool(const std::string& thing)>& work);
