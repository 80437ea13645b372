#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/core/items/AllEvents.h"
#include "game/shell/payouts/Payouts.h"

struct EventEntries;

// What an event says of itself. Whoever deals with all events asks the register, and names none.
struct LiveEvent {
  using Rewards = std::vector<ItemAmountPair>;
  // How far a player is: the greater is the further one.
  struct Standing {
    auto operator<=>(const Standing&) const = default;

    // As it began; the least moment where none has.
    DateTime round;
    // Compared number by number.
    std::vector<int64_t> further;
  };

  // Has no default, so that no event can leave it out.
  struct Due {
    template <class Take>
    Due(Take take) : take(std::move(take)) {}

    std::function<Rewards()> take;
  };

  // For what begins anew with the calendar; see Rounds.
  struct Calendar {
    // The start in a stored text.
    std::optional<DateTime> StartIn(const std::string& text) const;

    // The round in which it is now, such as Payouts::Round::Today. By default that of its schedule.
    std::function<Payouts::Round()> now = {};
    // Where the start of the stored one is kept.
    const char* start = nullptr;
    // What makes a new one of what is stored, but for that start and the counts, which begin at 0.
    std::function<void()> begin = {};
    // If `begin` stores the start in a form of its own.
    std::function<std::optional<DateTime>(const std::string&)> read = {};
  };
  // What is counted in a round.
  struct Count {
    // Two devices add it up; or go on from the further one, whatever their goals; or who has the greater one is further
    // in all the rest.
    enum class Join { Sum, Further, Goal };

    const char* key;
    Join join = Join::Sum;
    // Where it says how much of the sum is not this device's own, but read where another one had told it.
    const char* told = nullptr;
  };

  // A contest's group, which the player joins, and his points where they are counted apart.
  struct Group {
    // What he wins anywhere counts for the running one, and nothing of it waits for another.
    bool IsOfLevels() const { return key && !points; }

    const char* key = nullptr;
    const char* points = nullptr;
  };

  AllEvents id = AllEvents::none;
  // What was reached and not collected, free and bought: it counts as collected from then on, and EventReset pays it.
  // LiveEvents::OwesNothing where nothing can be lost.
  Due due;
  // Whether he has won the event with what `due` has just given. That counts for his achievements, as a claim in the
  // event's window does.
  std::function<bool()> isWon = {};
  // The same as notes of Payouts alone, where `due` does more or less.
  std::function<void()> noteReached = {};
  // The template of what it needs for the whole process.
  const char* service = nullptr;
  // The name of its stored schedule.
  const char* schedule = nullptr;
  // What is stored of the player, besides the calendar's start and the counts. It goes with his account, and that of a
  // team's event with his membership too.
  std::vector<const char*> keys = {};
  // How the names of further such entries begin. They go with the others to his other devices, or wait with them for a
  // player whose device somebody else has taken.
  std::vector<const char*> furtherKeys = {};
  Calendar calendar = {};
  // For what is sold for a round: where the end of that round is noted. Of two such notes the later one holds.
  std::vector<const char*> bought = {};
  // For the same: takes it out of the record of one that is still to come, in which his clock stood as he paid, and
  // books it for the stored one, unless he has bought that too.
  std::function<void(EventEntries&)> bringBackBought = {};
  // Who has any is the same event on all devices of a player; see SharedEvents.
  std::vector<Count> counts = {};
  // Of two devices whose goals differ, for what counts on past a full one: the greater has gathered more.
  std::function<int64_t(const EventEntries&)> gathered = {};
  // For devices that may count towards different goals in one round: puts what this one has counted in terms of the
  // other's. From then on both have its goal, or each would be news to the other for ever.
  std::function<void(EventEntries& own, const EventEntries& other)> inTermsOf = {};
  // By the event's entries, where counts cannot tell.
  std::function<Standing(const EventEntries&)> standing = {};
  // For a round that begins when the player comes: two that have begun within that are one, and the earlier goes on.
  int minutesOfRun = 0;
  // Goes along when the server sets the clock; see JoinedContests.
  Group group = {};
  bool isOfTeam = false;
  // What he has won for his team, whose name comes first. It stays when he leaves: should he return in that round, he
  // goes on from it.
  std::vector<const char*> wonForTeam = {};
  // Takes the stored record for the one that it holds in memory, if it holds any.
  std::function<void()> reread = {};
  // Whether a reward waits.
  std::function<bool()> hasClaim = {};
  // Set by an event that tells the player itself of what was paid at a reset. Else home does.
  std::function<void(const Payouts::Receipt&)> showPayment = {};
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
inline bool IsWonByAnyPrize() { return true; }

}  // namespace LiveEvents
