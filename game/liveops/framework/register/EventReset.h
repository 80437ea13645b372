#pragma once

#include <functional>

#include "game/liveops/framework/register/LiveEvents.h"

// Everything of an event that starts over goes through here, whether a round, a team membership or the account ends.
// Prizes that the player has reached but not claimed are paid first, in the same write, and shown at home.
namespace EventReset {

using Rewards = LiveEvent::Rewards;

void PayAndRestart(AllEvents event, const std::function<void()>& begin);

// Adds `rewards` to `sum`, with one entry for each kind of item.
void Add(Rewards& sum, const Rewards& rewards);

// Pays what the events owe the player, before another player takes over this device.
void PayBeforeLeaving();
void ForgetAllEvents();
void ResetTeamEvents();
void ResetTeamEvent(const LiveEvent& event);

}  // namespace EventReset
