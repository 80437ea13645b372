#pragma once

#include <optional>
#include <string>

#include "engine/time/DateTime.h"

struct ClockLeap;

// What the player had before him as he went to pay for something that changes, as a round or the piggy bank does. The
// store may answer after that, or at another start.
struct PendingOrder {
  // Until it is delivered, or he has not paid after all.
  static void Note(const std::string& product, int reached);
  static std::optional<PendingOrder> Take(const std::string& product);
  // Else a clock that was behind would have him pay for a round of long ago.
  static void FollowAll(const ClockLeap& leap);

  DateTime placed;
  // How far he had come, as its event counts; the coins in the piggy bank.
  int reached = 0;
};
