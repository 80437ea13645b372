#pragma once

#include <string>
#include <string_view>

#include "engine/json/Format.h"

// Short durations are written in English, "02d 05h" or "15 M", and get their units in the player's language here.
namespace TimeUnits {

// Replaces d, day, h, m, M, s and sec.
std::string Translate(std::string_view duration);

template <class... Values>
std::string Format(std::string_view form, const Values&... values) {
  return Translate(::Format(form, values...));
}

}  // namespace TimeUnits
