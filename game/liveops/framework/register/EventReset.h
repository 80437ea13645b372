#pragma once

#include <functional>

#include "game/liveops/framework/register/LiveEvents.h"

// Resets events when a round or a team membership ends. Prizes that the player has reached but not claimed are paid in
// the same write, and shown on the main screen (UntoldPayments).
namespace EventReset {

using Rewards = LiveEvent::Rewards;

// Pays the event's reached prizes, and calls `begin`, which resets what is stored.
void PayAndRestart(AllEvents event, const std::function<void()>& begin);

// Adds `rewards` to `sum`, with one entry for each kind of item.
void Add(Rewards& sum, const Rewards& rewards);

// Pays what the events owe the player, before another player takes over this device.
void PayBeforeLeaving();
// Deletes the player's progress in all events and pays nothing. Call this for a deleted account.
void ForgetAllEvents();
void ResetTeamEvents();
void ResetTeamEvent(const LiveEvent& event);

}  // namespace EventReset
