/*
 * Offers an optional override for a setting, with short names for common value types.
 */
#pragma once

#include <string>

#include "engine/objects/Description.h"

namespace tilematch {

// Replaces a value by `newValue` while `enabled` is true.
template <class T>
struct ToggleType {
  static void Describe(Description<ToggleType>& type) {
    type.Field("enabled", &ToggleType::enabled).Field("newValue", &ToggleType::newValue);
  }

  // With a newValue of 5, Handle(3) returns 5 if enabled and 3 if not.
  T Handle(T value) const { return enabled ? newValue : value; }

  bool enabled = false;
  T newValue{};
};

using BoolToggle = ToggleType<bool>;
using IntToggle = ToggleType<int>;
using FloatToggle = ToggleType<float>;
using LongToggle = ToggleType<int64_t>;
using DoubleToggle = ToggleType<double>;
using StringToggle = ToggleType<std::string>;

}  // namespace tilematch
