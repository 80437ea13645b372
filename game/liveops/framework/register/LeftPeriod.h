#pragma once

#include <span>

#include "engine/time/DateTime.h"
#include "game/liveops/framework/register/LiveEvents.h"

// What was gathered in the period before the stored one. A clock that was ahead may have left it too early. It goes on
// when the clock is put right, and the one that came too early when its time has come, so that neither is lost, nor
// played twice.
namespace LeftPeriod {

bool Is(AllEvents event, DateTime period);
// Within the event's reset: keeps its counters for the period that is left, and sets them to what is kept for the one
// that is entered. Returns false, and sets nothing, if that one is new.
bool Change(AllEvents event, DateTime left, DateTime entered, std::span<const char* const> counters);
void Forget(AllEvents event);

}  // namespace LeftPeriod
