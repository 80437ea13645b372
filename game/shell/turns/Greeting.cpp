#include "game/shell/turns/Greeting.h"

#include <algorithm>
#include <map>

#include "game/core/helpers/GameUtilities.h"

namespace {

std::vector<Greeting>& Rows() {
  static std::vector<Greeting> rows;
  return rows;
}

// In this run of the game, and on which day last.
std::map<std::string, DateTime, std::less<>> seen;

auto OrderOf(const Greeting& greeting) { return std::pair(greeting.rank, std::string_view(greeting.window)); }

}  // namespace

Greetings::Row::Row(Greeting greeting) {
  const auto place = std::ranges::upper_bound(Rows(), OrderOf(greeting), {}, OrderOf);
  Rows().insert(place, std::move(greeting));
}

const std::vector<Greeting>& Greetings::All() { return Rows(); }

void Greetings::NoteSeen(std::string_view window) {
  seen.insert_or_assign(std::string(window), GameUtilities::Now().Date());
}

bool Greetings::WasSeenToday(std::string_view window) {
  const auto found = seen.find(window);
  return found != seen.end() && found->second == GameUtilities::Now().Date();
}

bool Greetings::WasSeenInSession(std::string_view window) { return seen.contains(window); }

bool Greetings::IsDue(const Greeting& greeting) {
  using enum Greeting::Every;
  if (greeting.every == Session && WasSeenInSession(greeting.window)) return false;
  if (greeting.every == Day && WasSeenToday(greeting.window)) return false;
  return greeting.isDue();
}

void Greetings::ForgetSession() { seen.clear(); }
