#include "game/liveops/framework/register/SharedEvents.h"

#include <algorithm>
#include <optional>

#include "engine/json/Json.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/register/RecordMerge.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"

namespace {

using RecordMerge::IsOnlyCounting;
using RecordMerge::IsToCome;
using RecordMerge::PlaceIn;
using RoundBook::List;

const LiveEvent* FindShared(const std::string& name) {
  const auto found = std::ranges::find_if(
      LiveEvents::All(), [&](const LiveEvent& event) { return event.standing && EnumName(event.id) == name; });
  return found == LiveEvents::All().end() ? nullptr : &*found;
}

// Returns the event's record for the cloud save, from which the other devices read it.
std::string RecordOf(const LiveEvent& event) {
  EventEntries record = EventEntries::Of(event);
  RoundBook::AddTo(event, record);
  return Json::Write(record);
}

// These two return the ended rounds, followed by the present one. The first reads them from this device, the second
// from a record of the cloud save. The second returns an empty list if there is no record.
List RoundsHere(const LiveEvent& event) {
  List rounds = RoundBook::SharedEndedRounds(event);
  rounds.push_back(EventEntries::Of(event));
  return rounds;
}
List RoundsIn(const LiveEvent& event, const std::string& record) {
  std::optional<EventEntries> present = Json::Read<EventEntries>(record);
  if (!present) return {};
  List rounds = RoundBook::EndedRoundsIn(event, *present);
  present->KeepThoseOf(event);
  rounds.push_back(*std::move(present));
  return rounds;
}

DateTime StartOf(const LiveEvent& event, const EventEntries& round) { return event.standing(round).round; }

const EventEntries* FindRound(const LiveEvent& event, const List& rounds, DateTime start) {
  const auto found = std::ranges::find(rounds, start, [&](const auto& round) { return StartOf(event, round); });
  return found == rounds.end() ? nullptr : &*found;
}

// Returns the round that begins at `start`, as it was at the last sync. If that sync was in an earlier round, returns
// the earlier round. Returns null if `atLastSync`, the rounds of the last sync, has neither.
const EventEntries* RoundAtLastSync(const LiveEvent& event, const List& atLastSync, DateTime start) {
  if (const EventEntries* const same = FindRound(event, atLastSync, start)) return same;
  return !atLastSync.empty() && StartOf(event, atLastSync.back()) < start ? &atLastSync.back() : nullptr;
}

// True if an ended round has changed here since the last sync. The other devices may then owe the player a prize for
// it.
bool HasUntoldRounds(const LiveEvent& event, const List& atLastSync) {
  return std::ranges::any_of(RoundBook::SharedEndedRounds(event), [&](const EventEntries& round) {
    const EventEntries* const told = FindRound(event, atLastSync, StartOf(event, round));
    return !told || PlaceIn(event, *told) != PlaceIn(event, round);
  });
}

// Returns when the event was switched on, or an empty text if it still waits for its turn in the present round.
std::string SwitchedOnAt(const LiveEvent& event, const EventEntries& record) {
  if (!event.schedule) return "";
  const std::string moment = record.Text(CheckEventActivateDeActivate::KeyOfSwitchingOn(event.schedule));
  return CheckEventActivateDeActivate::IsOfPresentRound(event.schedule, moment) ? moment : "";
}

// Switches the event on if the player has already seen it on the other device. Otherwise it would have to wait for its
// turn once more, and the levels that are won until then would not count.
void SwitchOnLike(const LiveEvent& event, const EventEntries& theirs) {
  const std::string moment = SwitchedOnAt(event, theirs);
  if (!moment.empty() && SwitchedOnAt(event, EventEntries::Of(event)).empty())
    SPrefs::SetString(CheckEventActivateDeActivate::KeyOfSwitchingOn(event.schedule), moment);
}

// Replaces this device's record by the other one's.
void Take(const LiveEvent& event, const EventEntries& theirs) {
  EventEntries own = EventEntries::Of(event);
  const DateTime start = StartOf(event, own);
  const bool isEnded = DateTime::Min() < start && start < StartOf(event, theirs);
  if (isEnded && RoundBook::AreShared(event)) RoundBook::KeepEnded(event, own);
  theirs.StoreAs(event);
  if (event.bringBackBought && IsToCome(start)) event.bringBackBought(own);
}

// Returns true if this device's record has changed.
bool MergePresentRound(const LiveEvent& event, const EventEntries& theirs, const EventEntries* atLastSync) {
  using enum RecordMerge::Outcome;
  const EventEntries own = EventEntries::Of(event);
  switch (RecordMerge::Decide(event, own, theirs, atLastSync)) {
    case KeepOwn: return false;
    case KeepOwnAndPayTheirs:
      theirs.StoreAs(event);
      EventReset::PayAndRestart(event.id, [&] { own.StoreAs(event); });
      return false;
    case TakeTheirs: Take(event, theirs); return true;
    case PayOwnAndTakeTheirs: EventReset::PayAndRestart(event.id, [&] { Take(event, theirs); }); return true;
    case Join: break;
  }
  const EventEntries joined = RecordMerge::Join(event, own, theirs, atLastSync);
  if (joined == own) return false;
  joined.StoreAs(event);
  return true;
}

// Merges a round that the player has played on both devices, and that has ended since. Pays the prizes that neither
// device could know of alone. The payment may make other code begin a new round, so the present round is read first and
// stored again in between.
void JoinEndedRound(const LiveEvent& event, const EventEntries& own, const EventEntries& theirs,
                    const EventEntries* atLastSync) {
  const EventEntries joined = RecordMerge::Join(event, own, theirs, atLastSync);
  if (joined == own) return;
  const EventEntries present = EventEntries::Of(event);
  joined.StoreAs(event);
  const auto begin = [&] {
    RoundBook::KeepEnded(event, EventEntries::Of(event));
    present.StoreAs(event);
  };
  // When a player without an account signs in, only bought things are kept. This payment comes from a purchase, so it
  // counts as bought.
  BoughtItems::RunDelivery([&] { EventReset::PayAndRestart(event.id, begin); });
}

// Merges one of the other device's rounds if it is over on this device. `own` are this device's rounds before the
// merge.
void MergeIfEnded(const LiveEvent& event, const List& own, const EventEntries& theirs, const List& atLastSync) {
  const DateTime start = StartOf(event, theirs);
  const DateTime present = RoundBook::StartOfStored(event);
  // If this device's clock is ahead, the round may still go on.
  if (start == DateTime::Min() || start >= present || IsToCome(present)) return;
  if (!FindRound(event, own, start)) return RoundBook::KeepEnded(event, theirs);
  // Don't use the round in `own`: its prizes may have been claimed since.
  const List ended = RoundBook::SharedEndedRounds(event);
  const EventEntries* const played = FindRound(event, ended, start);
  const EventEntries* const before = RoundAtLastSync(event, atLastSync, start);
  const bool isNews = !before || *before != theirs;
  if (played && isNews) JoinEndedRound(event, *played, theirs, before);
}

}  // namespace

std::map<std::string, std::string> SharedEvents::Records(bool areCounting) {
  std::map<std::string, std::string> records;
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.standing && IsOnlyCounting(event) == areCounting) records[EnumName(event.id)] = RecordOf(event);
  }
  return records;
}

bool SharedEvents::HasChanged(const std::string& name, const std::string& known) {
  const LiveEvent* const event = FindShared(name);
  if (!event || IsOnlyCounting(*event)) return false;
  const EventEntries own = EventEntries::Of(*event);
  const List atLastSync = RoundsIn(*event, known);
  if (atLastSync.empty()) return !own.IsEmpty();
  const bool isNewlyOn = !SwitchedOnAt(*event, own).empty() && SwitchedOnAt(*event, atLastSync.back()).empty();
  return isNewlyOn || PlaceIn(*event, own) != PlaceIn(*event, atLastSync.back()) || HasUntoldRounds(*event, atLastSync);
}

bool SharedEvents::Merge(const std::string& name, const std::string& record, const std::string& known) {
  const LiveEvent* const event = FindShared(name);
  const List theirs = event ? RoundsIn(*event, record) : List();
  const List atLastSync = event ? RoundsIn(*event, known) : List();
  if (theirs.empty() || (theirs.back().IsEmpty() && atLastSync.empty())) return false;

  const List own = RoundsHere(*event);
  const bool hasChanged = MergePresentRound(*event, theirs.back(), atLastSync.empty() ? nullptr : &atLastSync.back());
  SwitchOnLike(*event, theirs.back());
  const bool wasOneRound = StartOf(*event, own.back()) == StartOf(*event, theirs.back());
  for (const EventEntries& round : theirs) {
    const bool isMerged = wasOneRound && &round == &theirs.back();
    if (RoundBook::AreShared(*event) && !isMerged) MergeIfEnded(*event, own, round, atLastSync);
  }
  return hasChanged && !IsOnlyCounting(*event);
}

// Skips team events. A player without an account has no team, and can't have claimed their prizes.
void SharedEvents::NoteReached(const std::map<std::string, std::string>& records) {
  for (const LiveEvent& event : LiveEvents::All()) {
    const auto record = records.find(std::string(EnumName(event.id)));
    List theirs = record == records.end() ? List() : RoundsIn(event, record->second);
    if (event.isOfTeam || (event.standing && theirs.empty()) || (!event.standing && !event.noteReached)) continue;
    const EventEntries own = EventEntries::Of(event);
    if (!theirs.empty()) {
      for (const char* const key : event.boughtUntilKeys) theirs.back().texts.erase(key);
      theirs.back().StoreAs(event);
    }
    event.noteReached ? event.noteReached() : void(event.claimReached.call());
    own.StoreAs(event);
  }
}
