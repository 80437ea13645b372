#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/core/items/AllEvents.h"
#include "game/shell/payouts/Payouts.h"

struct EventEntries;

// One event's row in the register, with all that the rest of the game needs to know about the event. Code that deals
// with all events loops over LiveEvents::All and never names one.
struct LiveEvent {
  using Rewards = std::vector<ItemAmountPair>;
  // How far the player is in an event. Compare two standings to find out which device is further.
  struct Standing {
    auto operator<=>(const Standing&) const = default;

    // The start of the round, or DateTime::Min() if there is none.
    DateTime round;
    // The progress in the round. The first number counts most.
    std::vector<int64_t> progress;
  };

  // A function that no row can leave out, because this type has no default constructor.
  struct RequiredFunction {
    template <class Take>
    RequiredFunction(Take take) : call(std::move(take)) {}

    std::function<Rewards()> call;
  };

  // How the event's rounds follow the calendar; see Rounds.
  struct Calendar {
    std::optional<DateTime> StartIn(const std::string& text) const;

    // Returns the round that is due now, for example `Payouts::Round::Today`. By default this is the present round of
    // `schedule`.
    std::function<Payouts::Round()> now = {};
    // The local store's key for the start of the stored round.
    const char* start = nullptr;
    // Resets what is stored when a new round begins. The counts are set to 0 before this is called, and the new start
    // is stored afterwards.
    std::function<void()> begin = {};
    // Reads the stored start, if it has a format of its own. Then `begin` must also store the new start.
    std::function<std::optional<DateTime>(const std::string&)> read = {};
  };
  // A number that grows during a round, such as the player's points.
  struct Count {
    // How the counts of two devices are merged:
    //   Sum: added up. If the goals differ, the device that is further keeps its count.
    //   Larger: the larger one holds, even if the goals differ.
    //   Goal: tells which goal the player is working on. The device with the larger one is further in all else.
    enum class MergeRule { Sum, Larger, Goal };

    const char* key;
    MergeRule mergeRule = MergeRule::Sum;
    // The local store's key for the part of the sum that was won on another device. This device has read that part in
    // the player's public record, so it must not be added again when the other device's cloud save arrives.
    const char* countedElsewhereKey = nullptr;
  };

  // The local store's keys for the contest's group of rivals, and for the player's points if they are stored
  // separately.
  struct Group {
    // True for a race, which compares levels and has no points of its own. A won level counts for the race that is
    // running, whatever the clock says.
    bool CountsLevels() const { return key && !points; }

    const char* key = nullptr;
    const char* points = nullptr;
  };

  AllEvents id = AllEvents::none;
  // Marks the prizes that the player has reached as claimed, free and bought ones, and returns them. EventReset pays
  // them. Use LiveEvents::OwesNothing if nothing can be lost.
  RequiredFunction claimReached;
  // Whether the prizes that `claimReached` has just returned win the event. That counts for the achievements, like a
  // claim in the event's window.
  std::function<bool()> isWon = {};
  // Marks the reached free prizes as claimed (Payouts) and pays nothing; see SharedEvents::NoteReached. Set this if
  // `claimReached` does more or less than that.
  std::function<void()> noteReached = {};
  // The template with the components that the event needs for the whole process.
  const char* service = nullptr;
  // The name under which CheckEventActivateDeActivate stores the event's schedule.
  const char* schedule = nullptr;
  // The local store's keys for the player's progress. Those in `calendar`, `counts`, `boughtUntilKeys` and
  // `teamPointKeys` are added automatically. These entries are deleted when the account ends, and for a team's event
  // when the player leaves the team.
  std::vector<const char*> keys = {};
  // Prefixes of more such keys. Their entries are synced like those of `keys`, but are never deleted with them.
  std::vector<const char*> keyPrefixes = {};
  Calendar calendar = {};
  // For things that are sold for one round: the local store's keys for the end of that round. If two devices have
  // different ends, the later one holds.
  std::vector<const char*> boughtUntilKeys = {};
  // The player may have bought something while the clock was ahead, so that it counts for a future round. Moves the
  // purchase from that round's entries to the stored round, unless the player has also bought it for the stored round.
  std::function<void(EventEntries&)> bringBackBought = {};
  // An event with counts is synced between the player's devices; see SharedEvents.
  std::vector<Count> counts = {};
  // Returns how much the player has gathered in the round. Set this if progress goes on when a goal is full but not
  // claimed. If two devices have different goals, the one that has gathered more is further.
  std::function<int64_t(const EventEntries&)> gathered = {};
  // For events in which two devices may have different goals in the same round. Converts the progress in `own` to the
  // goal of `other`. Otherwise each sync would find a difference, again and again.
  std::function<void(EventEntries& own, const EventEntries& other)> convertToGoalOf = {};
  // Returns how far the player is. Needed if the counts can't tell that, for example in a group of rivals.
  std::function<Standing(const EventEntries&)> standing = {};
  // For an event whose round begins when the player opens it. If two devices begin a round within this time, it counts
  // as the same one, and the earlier start holds.
  int minutesOfRun = 0;
  // For an event whose round has a pause at its end. Returns how far the event itself is in the round, whatever the
  // player has reached. Each device begins the pause by itself, and the device that is further decides when the pause
  // ends. Otherwise their records would differ, and two open games would answer each other's saves all the time.
  std::function<int64_t(const EventEntries&)> phase = {};
  // The keys of the event's contest, if it has one. When the clock is corrected, JoinedContests moves the contest to
  // the running round.
  Group group = {};
  bool isOfTeam = false;
  // The local store's keys for what the player has won for the team. The first one holds the team's name. These entries
  // are kept when the player leaves the team, because a player who returns in the same round goes on with them.
  std::vector<const char*> teamPointKeys = {};
  // Call this after the store has changed. Reloads the record that the event holds in memory.
  std::function<void()> reload = {};
  std::function<bool()> hasClaim = {};
  // Shows the player what a reset has paid. Without this function, UntoldPayments shows it on the main screen.
  std::function<void(const Payouts::Receipt&)> showPayment = {};
};

// Each event registers with a constant beside its rules:
//
//   const LiveEvents::Row kRace({.id = AllEvents::Car_Race, .claimReached = &TakeRacePrize,
//                                .schedule = DBKeys::CarRaceEvent, ..});
namespace LiveEvents {

struct Row {
  explicit Row(LiveEvent event);
};

const std::vector<LiveEvent>& All();
// Returns null if the game has no such event.
const LiveEvent* Find(AllEvents id);
// Returns the text key of the event's name.
std::string NameOf(AllEvents id);
inline LiveEvent::Rewards OwesNothing() { return {}; }
inline bool IsWonByAnyPrize() { return true; }

}  // namespace LiveEvents
