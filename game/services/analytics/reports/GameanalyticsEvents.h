#pragma once

#include <string_view>

// The door to a second analytics service, which the game does not carry: nothing is sent.
namespace GameanalyticsEvents {

inline void OnLogEvent(std::string_view /*name*/) {}
inline void OnTaskCompleteEvent(int /*Task*/) {}
inline void OnUniqueTaskCompleteEvent(int /*Task*/) {}
inline void OnLogRatingStarEvent(int /*stars*/) {}

}  // namespace GameanalyticsEvents
