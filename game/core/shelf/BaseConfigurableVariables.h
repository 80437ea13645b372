/*
 * Holds time settings that the whole program shares and can change while it runs.
 */
#pragma once

// In seconds.
struct BaseConfigurableVariables {
  static inline float TAP_HOLD_TIME = 1;
  static inline float TAP_HOLD_START_TIME = 0.25f;
};
