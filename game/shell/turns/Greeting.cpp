#include "game/shell/turns/Greeting.h"

#include <algorithm>
#include <set>

#include "engine/device/Notifications.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/SPrefs.h"

namespace {

// The day, and the windows that the player has seen on it, sorted, with spaces between.
constexpr char kSeenTodayKey[] = "SeenGreetings";

std::vector<Greeting>& Rows() {
  static std::vector<Greeting> rows;
  return rows;
}

// In this run of the game.
std::set<std::string, std::less<>> seen;
// When the reminder rang that has brought the player to what it promises.
DateTime keptPromise;

auto OrderOf(const Greeting& greeting) { return std::pair(greeting.rank, std::string_view(greeting.window)); }

std::vector<std::string> DayAndSeen() {
  const std::string today = GameUtilities::Now().ToText("yyyy-MM-dd");
  std::vector<std::string> words = Strings::Split(SPrefs::GetString(kSeenTodayKey), ' ');
  if (words.empty() || words.front() != today) words = {today};
  return words;
}

// The reminder by which he came, unless he has seen since what it promises. After a restart the device names it again,
// with its next time.
std::optional<Notification> Opener() {
  std::optional<Notification> opener = Notifications::Current().OpenedBy();
  if (opener && (opener->time > Clock::Utc() || opener->time == keptPromise)) opener.reset();
  return opener;
}

}  // namespace

Greetings::Row::Row(Greeting greeting) {
  const auto place = std::ranges::upper_bound(Rows(), OrderOf(greeting), {}, OrderOf);
  Rows().insert(place, std::move(greeting));
}

std::vector<Greeting> Greetings::InOrder() {
  std::vector<Greeting> order = Rows();
  std::ranges::stable_partition(order, [](const Greeting& greeting) {
    return greeting.rank == Greeting::Rank::Notice || IsPromised(greeting.window);
  });
  return order;
}

void Greetings::NoteSeen(std::string_view window) {
  if (IsPromised(window)) keptPromise = Opener()->time;
  seen.emplace(window);
  std::vector<std::string> words = DayAndSeen();
  if (std::ranges::find(words, window) != words.end()) return;
  words.insert(std::ranges::upper_bound(words.begin() + 1, words.end(), window), std::string(window));
  SPrefs::SetString(kSeenTodayKey, Strings::Join(words, " "));
}

bool Greetings::WasSeenToday(std::string_view window) {
  const std::vector<std::string> words = DayAndSeen();
  return std::ranges::find(words, window) != words.end();
}

bool Greetings::WasSeenInSession(std::string_view window) { return seen.contains(window); }

bool Greetings::IsPromised(std::string_view window) {
  const std::optional<Notification> opener = Opener();
  return opener && std::ranges::any_of(Rows(), [&](const Greeting& greeting) {
           return greeting.window == window && greeting.reminder && EnumName(*greeting.reminder) == opener->data;
         });
}

bool Greetings::IsDue(const Greeting& greeting) {
  using enum Greeting::Every;
  const bool wasSeen = (greeting.every == Session && WasSeenInSession(greeting.window)) ||
                       (greeting.every == Day && WasSeenToday(greeting.window)) || greeting.every == Reminder;
  return (!wasSeen || IsPromised(greeting.window)) && greeting.isDue();
}

void Greetings::Forget() {
  seen.clear();
  SPrefs::DeleteKey(kSeenTodayKey);
}
