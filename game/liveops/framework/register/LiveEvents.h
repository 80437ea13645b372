#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "game/core/items/AllEvents.h"
#include "game/shell/purse/Purse.h"

struct EventEntries;

// What an event says of itself. Whoever deals with all events asks the register, and names none.
struct LiveEvent {
  using Rewards = std::vector<ItemAmountPair>;
  // The greater is the further one, compared number by number.
  using Standing = std::vector<int64_t>;

  // Has no default, so that no event can leave it out.
  struct Due {
    template <class Take>
    Due(Take take) : take(std::move(take)) {}

    std::function<Rewards()> take;
  };

  AllEvents id = AllEvents::none;
  // What was reached and not collected, free and bought: it counts as collected from then on, and EventReset pays it.
  // LiveEvents::OwesNothing where nothing can be lost.
  Due due;
  // The template of what it needs for the whole process.
  const char* service = nullptr;
  // The name of its stored schedule.
  const char* schedule = nullptr;
  // What is stored of the player. It goes with his account, and that of a team's event with his membership too.
  std::vector<const char*> keys = {};
  // How the names of further such entries begin. They go with the others to his other devices, or wait with them for a
  // player whose device somebody else has taken.
  std::vector<const char*> furtherKeys = {};
  // Which round those entries are of, and towards which goal: first the moment, in ticks, at which the round began, or
  // 0. Who says this is the same event on all devices of a player; see SharedEvents.
  std::function<Standing(const EventEntries&)> standing = {};
  // What is counted there. Two devices add it up, or go on from the further one.
  enum class Joined { Added, Further };
  struct Count {
    const char* key;
    Joined how = Joined::Added;
  };
  std::vector<Count> counts = {};
  bool isOfTeam = false;
  // Takes the stored record for the one that it holds in memory, if it holds any.
  std::function<void()> reread = {};
  // Whether a reward waits.
  std::function<bool()> hasClaim = {};
  // How many levels it takes yet, unless the start check on its button says so: with fewer left it is not offered.
  std::function<int()> levelsToWin = {};
  // It tells the player itself of what was paid at a reset. Else home does.
  std::function<void(const Purse::Receipt&)> showPayment = {};
};

// An event registers as a constant beside its rules:
//
//   const LiveEvents::Row kRace({.id = AllEvents::Car_Race, .due = &TakeRacePrize, .schedule = DBKeys::CarRaceEvent,
//   ..});
namespace LiveEvents {

struct Row {
  explicit Row(LiveEvent event);
};

const std::vector<LiveEvent>& All();
// None for an event that the game lacks.
const LiveEvent* Find(AllEvents id);
// The term by which the player knows it.
std::string NameOf(AllEvents id);
inline LiveEvent::Rewards OwesNothing() { return {}; }

}  // namespace LiveEvents
