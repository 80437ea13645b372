#pragma once

#include <functional>
#include <vector>

#include "game/core/items/AllEvents.h"

// What an event says of itself. Whoever deals with all events asks the register, and names none.
struct LiveEvent {
  AllEvents id = AllEvents::none;
  // The name of its stored schedule.
  const char* schedule = nullptr;
  // What it stores of the player. It goes with his account, and that of a team's event with his membership too.
  std::vector<const char*> keys = {};
  bool isOfTeam = false;
  // Whether a reward waits.
  std::function<bool()> hasClaim = {};
};

// An event registers as a constant beside its rules:
//
//   const LiveEvents::Row kRace({.id = AllEvents::Car_Race, .schedule = DBKeys::CarRaceEvent, ..});
namespace LiveEvents {

struct Row {
  explicit Row(LiveEvent event);
};

const std::vector<LiveEvent>& All();
// None for an event that the game lacks.
const LiveEvent* Find(AllEvents id);

}  // namespace LiveEvents
