#pragma once

#include <functional>

#include "game/liveops/framework/register/LiveEvents.h"

// The one road on which anything of an event begins anew: a day, a week, a team, an account. What was reached and not
// collected is paid first, in the same write, and shown at the next homecoming.
namespace EventReset {

using Rewards = LiveEvent::Rewards;

void BeginAnew(AllEvents event, const std::function<void()>& begin);

// Adds to the entry of the same kind.
void Add(Rewards& sum, const Rewards& rewards);

// What lies on this device alone is paid before another player takes it.
void PayBeforeLeaving();
void EndAccount();
void EndMembership();
// Of one team's event.
void EndMembership(const LiveEvent& event);

}  // namespace EventReset
