#pragma once

#include <optional>
#include <string>

#include "engine/time/DateTime.h"

struct ClockLeap;

// What the player saw when they went to pay for something that changes, such as an event's track or the piggy bank. The
// store may answer after the event's round has ended, or only after a restart of the game.
struct PendingOrder {
  // Stores the order. `Take` deletes it, at the latest when the product is delivered.
  static void Note(const std::string& product, int reached);
  static std::optional<PendingOrder> Take(const std::string& product);
  // Corrects the times of all stored orders when the clock is corrected. Otherwise a player whose clock was behind
  // would pay for a round that ended long ago.
  static void FollowAll(const ClockLeap& leap);

  DateTime placed;
  // How far the player was in the event's round, in the event's own count. For the piggy bank, its coins.
  int reached = 0;
};
