#include "game/liveops/framework/register/RecordMerge.h"

#include <gtest/gtest.h>

#include "game/core/helpers/GameUtilities.h"

namespace {

using enum RecordMerge::Outcome;

// A record of a day's round. Day 0 is today.
struct Apples {
  EventEntries Record() const {
    EventEntries record;
    record.numbers = {{"Day", day}, {"Apples", apples}, {"Team", team}};
    return record;
  }

  int day = 0;
  int apples = 0;
  int team = 0;
};

DateTime DayOf(const EventEntries& record) {
  // A player who has never joined has no day.
  return record.Number("Day") == -999 ? DateTime::Min() : GameUtilities::Now().Date().AddDays(record.Number("Day"));
}

TEST(RecordMerge, DecidesWhoseRecordHoldsAndWhatIsOwed) {
  const LiveEvent picnic{.claimReached = &LiveEvents::OwesNothing,
                         .counts = {{"Apples"}},
                         .standing = [](const EventEntries& record) { return LiveEvent::Standing{DayOf(record)}; }};
  LiveEvent ofTeam = picnic;
  ofTeam.isOfTeam = true;
  ofTeam.counts.push_back({"Team", LiveEvent::Count::MergeRule::Goal});
  LiveEvent withShop = picnic;
  withShop.bringBackBought = [](EventEntries&) {};
  const struct {
    const char* what;
    const LiveEvent& event;
    std::optional<Apples> atLastSync;
    Apples own;
    Apples theirs;
    RecordMerge::Outcome outcome;
  } cases[] = {
      {"only gathered here", picnic, Apples{0, 2}, {0, 5}, {0, 2}, KeepOwn},
      {"only gathered there", picnic, Apples{0, 2}, {0, 2}, {0, 5}, TakeTheirs},
      {"gathered on both", picnic, Apples{0, 2}, {0, 5}, {0, 5}, Join},
      {"yesterday there", picnic, Apples{-1, 2}, {0, 1}, {-1, 9}, KeepOwnAndPayTheirs},
      {"yesterday here", picnic, Apples{-1, 2}, {-1, 9}, {0, 1}, PayOwnAndTakeTheirs},
      {"so long ago there that nobody knows what was paid", picnic, Apples{-50, 2}, {0, 1}, {-49, 9}, KeepOwn},
      {"a clock ahead there", picnic, Apples{0, 2}, {0, 2}, {5, 9}, KeepOwn},
      {"a clock ahead here", picnic, Apples{0, 2}, {5, 9}, {0, 3}, TakeTheirs},
      {"bought here with a clock ahead, and never joined there", withShop, {}, {5, 9}, {-999, 3}, KeepOwn},
      {"for the team that was left", ofTeam, Apples{0, 2, 1}, {0, 1, 2}, {0, 9, 1}, KeepOwn},
      {"for the new team there", ofTeam, Apples{0, 2, 1}, {0, 9, 1}, {0, 1, 2}, Join},
  };
  for (const auto& each : cases) {
    const std::optional<EventEntries> atLastSync =
        each.atLastSync ? std::optional(each.atLastSync->Record()) : std::nullopt;
    EXPECT_EQ(
        RecordMerge::Decide(each.event, each.own.Record(), each.theirs.Record(), atLastSync ? &*atLastSync : nullptr),
        each.outcome)
        << each.what;
  }
}

}  // namespace
