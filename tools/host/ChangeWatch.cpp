#include "tools/host/ChangeWatch.h"

#include <algorithm>

#include "tools/host/Exchange.h"

namespace {

using namespace std::chrono_literals;
using Time = std::chrono::steady_clock;

constexpr auto kLookPeriod = 10ms;
constexpr auto kPauseAfterFailure = 200ms;
constexpr auto kLongestWait = 25s;
constexpr auto kRollCallPeriod = 1s;
constexpr auto kTidyPeriod = 1h;
constexpr auto kTidyPause = 100ms;
constexpr auto kRestForChange = 20ms;
// After each report a place rests, so that its next changes are reported together. Up to this many changes it rests for
// kRestForChange each, because a team's chat should arrive at once. If there were more, it rests for kRestInCrowd each:
// nobody can read so much.
constexpr int kMaxTalk = 25;
constexpr auto kRestInCrowd = 60ms;
// A ranking also rests this long for each device that follows it, because all players follow the rankings and change
// them with every level. A player who is taken into a team still hears of it at once: this also changes a chat that the
// player follows, and each report names all places that have changed, even those that rest.
constexpr auto kRestForFollower = 500ms;
constexpr Time::duration kLongestRest = 10s;
// The maximum number of places that one device may follow. A player with many friends follows some 250. If the network
// fails, the device may follow them twice, until its first request ends.
constexpr size_t kMaxFollowedByOne = 550;
// The maximum for all devices together. Each followed place takes 300 bytes. nginx.conf lets 5,000 requests of one
// address wait, so one address can't use up everything.
constexpr size_t kMaxFollowed = 3'000'000;
constexpr int kSecondsForRoom = 20;

void AddOnce(std::vector<std::string>& places, const std::string& place) {
  if (std::ranges::count(places, place) == 0) places.push_back(place);
}

}  // namespace

ChangeWatch::ChangeWatch(std::unique_ptr<DocumentStore> store, Tell hear)
    : store(std::move(store)), hear(std::move(hear)), thread([this](const std::stop_token& stop) { Run(stop); }) {}

// Registers the request before it asks the database. So no change is lost between the database's answer and the watch's
// next look.
void ChangeWatch::NotifyOnce(DocumentStore& own, const ChangedPlaces& question, const std::string& device,
                             std::weak_ptr<const void> client, Tell tell) {
  const auto isToldAtOnce = [this](const std::string& place) { return !paces.contains(place); };
  std::unique_lock lock(mutex);
  const std::optional<ChangedPlaces> known = log.Since(question.cursor, question.places);
  if (known && std::ranges::any_of(known->places, isToldAtOnce)) return tell(*known);
  const size_t count = question.places.size();
  if (count + CountFollowedBy(device) > kMaxFollowedByOne || count + followed > kMaxFollowed)
    throw Refusal{429, "You follow too much at once.", kSecondsForRoom};
  followed += count;
  const uint64_t number = ++lastNumber;
  byDevice[device].insert(number);
  waiters[number] = {.device = device,
                     .places = question.places,
                     .client = std::move(client),
                     .tell = std::move(tell),
                     .until = Time::now() + kLongestWait};
  for (const std::string& place : question.places) byPlace[place].insert(number);
  if (known) {
    waiters.at(number).cursor = known->cursor;
    waiters.at(number).seen = *known;
    return;
  }
  lock.unlock();

  ChangedPlaces found;
  try {
    found = own.ChangedSince(ChangeLog::StoreCursor(question.cursor), &question.places);
  } catch (...) {
    lock.lock();
    Finish(number, nullptr);
    throw;
  }
  lock.lock();
  Waiter& waiter = waiters.at(number);
  waiter.cursor = found.cursor;
  if (found.isAll || std::ranges::any_of(found.places, isToldAtOnce)) return Finish(number, &found);
  for (const std::string& place : found.places) AddOnce(waiter.seen.places, place);
  if (waiter.seen.cursor.empty()) waiter.seen.cursor = found.cursor;
  if (waiter.seen.isAll || std::ranges::any_of(waiter.seen.places, isToldAtOnce)) Finish(number, &waiter.seen);
}

void ChangeWatch::Finish(uint64_t number, const ChangedPlaces* answer) {
  const auto finished = waiters.extract(number);
  followed -= finished.mapped().places.size();
  const auto his = byDevice.find(finished.mapped().device);
  if (his->second.erase(number); his->second.empty()) byDevice.erase(his);
  for (const std::string& place : finished.mapped().places) {
    if (byPlace[place].erase(number); byPlace[place].empty()) byPlace.erase(place);
  }
  if (answer) finished.mapped().tell(*answer);
}

bool ChangeWatch::HasLeft(const Waiter& waiter) { return !waiter.cursor.empty() && waiter.client.expired(); }

void ChangeWatch::ForgetWhoHasLeft() {
  const std::scoped_lock lock(mutex);
  std::vector<uint64_t> gone;
  for (const auto& [number, waiter] : waiters) {
    if (HasLeft(waiter)) gone.push_back(number);
  }
  for (const uint64_t number : gone) Finish(number, nullptr);
}

// Returns how many places the device follows with its waiting requests. A game breaks off its request and sends another
// one whenever its list of places changes. When the game starts, that happens several times a second. So this function
// first forgets the broken-off requests. Otherwise they would count until the next call of ForgetWhoHasLeft.
size_t ChangeWatch::CountFollowedBy(const std::string& device) {
  const auto his = byDevice.find(device);
  if (his == byDevice.end()) return 0;
  size_t count = 0;
  for (const uint64_t number : std::set(his->second)) {
    const Waiter& waiter = waiters.at(number);
    HasLeft(waiter) ? Finish(number, nullptr) : void(count += waiter.places.size());
  }
  return count;
}

// Returns how long a place rests after a report of this many changes.
Time::duration ChangeWatch::RestAfter(const std::string& place, size_t changes) const {
  Time::duration rest = changes * (changes > kMaxTalk ? kRestInCrowd : kRestForChange);
  const auto followers = byPlace.find(place);
  if (followers != byPlace.end() && store->Rules().IsRanking(place))
    rest = std::max<Time::duration>(rest, followers->second.size() * kRestForFollower);
  return std::min(rest, kLongestRest);
}

// Returns the waiting requests that can be answered now: a place that they follow has changed, and doesn't rest any
// more.
std::set<uint64_t> ChangeWatch::TakeDue() {
  std::set<uint64_t> due;
  const Time::time_point now = Time::now();
  for (auto next = paces.begin(); next != paces.end();) {
    const auto one = next++;
    auto& [place, pace] = *one;
    if (pace.restsUntil > now) continue;
    if (const auto followers = byPlace.find(place); followers != byPlace.end()) {
      for (const uint64_t number : followers->second) {
        if (std::ranges::count(waiters.at(number).seen.places, place) > 0) due.insert(number);
      }
    }
    pace.restsUntil = now + RestAfter(place, pace.changes);
    if (std::exchange(pace.changes, 0) == 0) paces.erase(one);
  }
  return due;
}

void ChangeWatch::Spread(const ChangedPlaces& changed) {
  const std::scoped_lock lock(mutex);
  log.Add(changed);
  const std::string cursor = log.Present();
  std::set<std::string> places;
  for (const std::string& path : changed.places) {
    for (const std::string& place : {path, Document{.path = path}.Collection()}) {
      places.insert(place);
      ++paces[place].changes;
    }
  }
  for (const std::string& place : places) {
    const auto found = byPlace.find(place);
    if (found == byPlace.end()) continue;
    for (const uint64_t number : found->second) {
      AddOnce(waiters.at(number).seen.places, place);
      waiters.at(number).seen.cursor = cursor;
    }
  }
  std::set<uint64_t> due = TakeDue();
  for (const auto& [number, waiter] : waiters) {
    if (!changed.isAll && waiter.until > Time::now()) break;
    due.insert(number);
  }
  for (const uint64_t number : due) {
    Waiter& waiter = waiters.at(number);
    waiter.seen.isAll |= changed.isAll;
    waiter.seen.cursor = cursor;
    if (!waiter.cursor.empty()) Finish(number, &waiter.seen);
  }
}

void ChangeWatch::Run(const std::stop_token& stop) {
  std::string cursor;
  Time::time_point nextRollCall = Time::now() + kRollCallPeriod;
  for (Time::time_point nextTidy = Time::now(); !stop.stop_requested(); std::this_thread::sleep_for(kLookPeriod)) {
    try {
      const ChangedPlaces changed = store->ChangedSince(cursor, nullptr);
      hear(changed);
      Spread(changed);
      cursor = changed.cursor;
      if (Time::now() >= nextRollCall) {
        ForgetWhoHasLeft();
        nextRollCall = Time::now() + kRollCallPeriod;
      }
      if (Time::now() < nextTidy) continue;
      nextTidy = Time::now() + kTidyPeriod;
      if (store->Tidy()) nextTidy = Time::now() + kTidyPause;
    } catch (const std::exception&) {
      // Keeps the cursor, so that no change is missed. Nothing is reported here, because the players' own requests fail
      // and say that the database is out of reach.
      std::this_thread::sleep_for(kPauseAfterFailure);
    }
  }
}
