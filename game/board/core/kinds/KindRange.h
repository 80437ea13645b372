#pragma once

#include <initializer_list>

// For enumerations in which a family of kinds is a range of numbers. `first` and `last` are part of the range.
template <class Kind>
constexpr bool IsBetween(Kind kind, Kind first, Kind last) {
  return kind >= first && kind <= last;
}

template <class Kind>
constexpr bool IsOneOf(Kind kind, std::initializer_list<Kind> kinds) {
  for (const Kind each : kinds) {
    if (each == kind) return true;
  }
  return false;
}
