#pragma once

#include <string>
#include <string_view>

#include "engine/json/Format.h"
#include "engine/time/TimeSpan.h"

// Short durations are written in English, "02d 05h" or "15 M", and get their units in the player's language here.
namespace TimeUnits {

// Replaces d, day, h, m, M, s and sec.
std::string Translate(std::string_view duration);

template <class... Values>
std::string Format(std::string_view form, const Values&... values) {
  return Translate(::Format(form, values...));
}

// What labels show of timers, everywhere in the game: one unit ("3d", "29h", "29m"), and a clock in the last ten
// minutes.
std::string Left(TimeSpan left);
// Where the countdown is the point, it tells the smaller unit too: "11h 20m", "29:41".
std::string Countdown(TimeSpan left);
// "now", "48m ago".
std::string Ago(TimeSpan since);

}  // namespace TimeUnits
