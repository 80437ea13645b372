#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/core/items/AllEvents.h"
#include "game/shell/payouts/Payouts.h"

struct EventEntries;

// A row of the register: all that the rest of the game needs to know about one event. Code that deals with all events
// loops over the register and never names one.
struct LiveEvent {
  using Rewards = std::vector<ItemAmountPair>;
  // How far the player is in an event. The greater standing is the further one.
  struct Standing {
    auto operator<=>(const Standing&) const = default;

    // The start of the round, or DateTime::Min() if there is none.
    DateTime round;
    // The progress in the round. Compared number by number.
    std::vector<int64_t> progress;
  };

  // A type without a default constructor, so that no event can forget to set it.
  struct RequiredFunction {
    template <class Take>
    RequiredFunction(Take take) : call(std::move(take)) {}

    std::function<Rewards()> call;
  };

  // How the event's rounds follow the calendar; see Rounds.
  struct Calendar {
    std::optional<DateTime> StartIn(const std::string& text) const;

    // Returns the round that is due now, for example `Payouts::Round::Today`. By default the present period of
    // `schedule`.
    std::function<Payouts::Round()> now = {};
    // The store's key for the start of the stored round.
    const char* start = nullptr;
    // Resets what is stored for a new round. The counts are set to 0 before, and the start is stored afterwards.
    std::function<void()> begin = {};
    // Reads the start, if it has a format of its own. Then `begin` must store it too.
    std::function<std::optional<DateTime>(const std::string&)> read = {};
  };
  // A number that the player raises during a round.
  struct Count {
    // How the counts of two devices are merged:
    //   Sum: added up. If the goals differ, the device that is further keeps its count.
    //   Further: the larger one holds, even if the goals differ.
    //   Goal: tells which goal the player is working on. The device with the larger one is further in all else.
    enum class MergeRule { Sum, Larger, Goal };

    const char* key;
    MergeRule mergeRule = MergeRule::Sum;
    // The store's key for the points in the sum that another device has won. This device has read them in the player's
    // public record, so they must not be added again when that device's cloud save arrives.
    const char* countedElsewhereKey = nullptr;
  };

  // The store's keys for the contest's group of rivals, and for the player's points if they are stored separately.
  struct Group {
    // True for a race, which compares levels and has no points of its own. A won level counts for the race that is
    // running, whatever the clock says.
    bool CountsLevels() const { return key && !points; }

    const char* key = nullptr;
    const char* points = nullptr;
  };

  AllEvents id = AllEvents::none;
  // Returns the prizes that the player has reached but not claimed, free and bought ones, and marks them as claimed.
  // EventReset pays them. Use LiveEvents::OwesNothing if nothing can be lost.
  RequiredFunction claimReached;
  // Whether the prizes that `due` has just returned win the event. That counts for the achievements, like a claim in
  // the event's window.
  std::function<bool()> isWon = {};
  // Only notes the reached prizes as claimed (Payouts), and pays nothing. Set this if `due` does more or less than
  // that.
  std::function<void()> noteReached = {};
  // The template with the components that the event needs for the whole process.
  const char* service = nullptr;
  // The name under which the event's schedule is stored.
  const char* schedule = nullptr;
  // The store's keys for the player's progress. Those of `calendar`, `counts`, `bought` and `wonForTeam` are added
  // automatically. They are deleted when the account ends, and for a team's event when the player leaves the team.
  std::vector<const char*> keys = {};
  // Prefixes of more such keys. These entries are synced like those of `keys`, but are never deleted with them.
  std::vector<const char*> keyPrefixes = {};
  Calendar calendar = {};
  // For things that are sold for one round: the store's keys for the end of that round. Of two devices' ends the later
  // one holds.
  std::vector<const char*> boughtUntilKeys = {};
  // The player may have bought something while the clock was ahead, so that it counts for a future round. Moves the
  // purchase from that round's entries to the stored round, unless it was bought there too.
  std::function<void(EventEntries&)> bringBackBought = {};
  // An event with counts is synced between the player's devices; see SharedEvents.
  std::vector<Count> counts = {};
  // How much the player has gathered in the round, for progress that goes on when a goal is full but not claimed. If
  // two devices have different goals, the one that has gathered more is further.
  std::function<int64_t(const EventEntries&)> gathered = {};
  // For events in which two devices may have different goals in the same round. Converts the progress in `own` to the
  // goal of `other`. Otherwise each device would take the other's record for news, forever.
  std::function<void(EventEntries& own, const EventEntries& other)> convertToGoalOf = {};
  // Returns how far the player is. Needed if the counts cannot tell, for example in a group of rivals.
  std::function<Standing(const EventEntries&)> standing = {};
  // For an event whose round begins when the player opens it. If two devices begin one within this time, it is the same
  // round, and the earlier start holds.
  int minutesOfRun = 0;
  // Moves to the running round when the clock is corrected; see JoinedContests.
  Group group = {};
  bool isOfTeam = false;
  // The store's keys for what the player has won for the team; the first one holds the team's name. They stay when the
  // player leaves the team, who can return in the same round and go on.
  std::vector<const char*> teamPointKeys = {};
  // Reloads the record that the event holds in memory, if any, after the store has changed.
  std::function<void()> reload = {};
  std::function<bool()> hasClaim = {};
  // Shows the player what a reset has paid. Without it, UntoldPayments shows it at home.
  std::function<void(const Payouts::Receipt&)> showPayment = {};
};

// Events register with a constant beside their rules:
//
//   const LiveEvents::Row kRace({.id = AllEvents::Car_Race, .due = &TakeRacePrize, .schedule = DBKeys::CarRaceEvent,
//   ..});
namespace LiveEvents {

struct Row {
  explicit Row(LiveEvent event);
};

const std::vector<LiveEvent>& All();
// Null if the game has no such event.
const LiveEvent* Find(AllEvents id);
// The text key of the event's name.
std::string NameOf(AllEvents id);
inline LiveEvent::Rewards OwesNothing() { return {}; }
inline bool IsWonByAnyPrize() { return true; }

}  // namespace LiveEvents
