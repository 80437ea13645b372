#include "game/liveops/framework/register/EndedRounds.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/shell/payouts/Payouts.h"

namespace {

// A week of days.
constexpr size_t kMostEndedRounds = 7;

std::string EndedRoundsKey(const LiveEvent& event) { return Concat(EnumName(event.id), "_EndedRounds"); }

auto StartOf(const LiveEvent& event) {
  return [&event](const EventEntries& round) { return event.standing(round).front(); };
}

// For so long a payment in it is known.
auto IsForgotten(const LiveEvent& event) {
  const Payouts::Round stored = Rounds::Stored(event.id);
  const DateTime latest = GameUtilities::Now().AddDays(-Payouts::DaysToMeet) - (stored.until - stored.from);
  return [&event, latest](const EventEntries& round) { return StartOf(event)(round) < latest.Ticks(); };
}

}  // namespace

// A start in a form of its own, without a `now`, is one that the player makes himself, whatever the day.
bool EndedRounds::AreKept(const LiveEvent& event) {
  const bool hasSchedule = event.schedule && event.calendar.start && !event.calendar.read;
  return (event.calendar.now || hasSchedule) && !event.counts.empty();
}

EndedRounds::List EndedRounds::Of(const LiveEvent& event) {
  List rounds = Json::Read<List>(SPrefs::GetString(EndedRoundsKey(event))).value_or(List());
  std::erase_if(rounds, IsForgotten(event));
  // A clock that was ahead has ended the one that runs.
  const int64_t present = StartOf(event)(EventEntries::Of(event));
  std::erase_if(rounds, [&](const EventEntries& round) { return StartOf(event)(round) >= present; });
  return rounds;
}

void EndedRounds::Store(const LiveEvent& event, List rounds) {
  std::erase_if(rounds, IsForgotten(event));
  std::ranges::sort(rounds, {}, StartOf(event));
  if (rounds.size() > kMostEndedRounds) rounds.erase(rounds.begin(), rounds.end() - kMostEndedRounds);
  rounds.empty() ? Forget(event) : SPrefs::SetString(EndedRoundsKey(event), Json::Write(rounds));
}

void EndedRounds::Forget(const LiveEvent& event) { SPrefs::DeleteKey(EndedRoundsKey(event)); }

void EndedRounds::Add(const LiveEvent& event, const EventEntries& round) {
  List rounds = Of(event);
  std::erase_if(rounds, [&](const EventEntries& each) { return StartOf(event)(each) == StartOf(event)(round); });
  rounds.push_back(round);
  Store(event, std::move(rounds));
}

void EndedRounds::KeepStored(const LiveEvent& event, DateTime next) {
  const EventEntries stored = EventEntries::Of(event);
  const int64_t start = AreKept(event) ? StartOf(event)(stored) : 0;
  if (start != 0 && start < next.Ticks()) Add(event, stored);
}

void EndedRounds::AddTo(const LiveEvent& event, EventEntries& record) {
  if (!SPrefs::HasKey(EndedRoundsKey(event))) return;
  if (const List rounds = Of(event); !rounds.empty()) record.texts[EndedRoundsKey(event)] = Json::Write(rounds);
}

EndedRounds::List EndedRounds::In(const LiveEvent& event, const EventEntries& record) {
  List rounds = Json::Read<List>(record.Text(EndedRoundsKey(event))).value_or(List());
  for (EventEntries& round : rounds) round.KeepThoseOf(event);
  return rounds;
}
