#include "tools/host/Allowances.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Strings.h"
#include "tools/host/HttpServer.h"

namespace {

// Those without a pass have a share of their own, so that a stranger cannot use up that of new players.
std::string ShareOf(const Asker& asker, const std::string& crowd) {
  return asker.player.empty() || asker.HasPlayed() ? crowd : crowd + " players";
}

// Those who have played for a day have twice the room, as devices for that can be made beforehand.
double InShare(const Asker& asker, double amount) { return asker.HasPlayed() ? amount / 2 : amount; }

bool CountsForAddress(const Asker& asker) { return !HttpServer::IsOwnMachine(asker.address); }

}  // namespace

double Allowances::LeftOf(const Account& account, Time::time_point now) const {
  return std::min(saved, account.left + std::chrono::duration<double>(now - account.at).count() * perSecond);
}

Allowances::Account& Allowances::Present(const std::string& whose) {
  const Time::time_point now = Time::now();
  if (accounts.size() >= tidyAt) {
    std::erase_if(accounts, [&](const auto& one) { return LeftOf(one.second, now) >= saved; });
    tidyAt = std::max<size_t>(10'000, 2 * accounts.size());
  }
  Account& account = accounts.try_emplace(whose, Account{saved, now}).first->second;
  return account = {LeftOf(account, now), now};
}

// The last may take more than is left, or nobody could ever have much at once; he then waits until it is paid back.
int Allowances::Take(const std::string& whose, double amount) {
  constexpr double kLongestWait = 3600;
  if (perSecond <= 0) return 0;
  const std::scoped_lock lock(mutex);
  Account& account = Present(whose);
  if (account.left <= 0) return int(std::clamp(std::ceil(-account.left / perSecond), 1.0, kLongestWait));
  account.left -= amount;
  return 0;
}

void Allowances::Spend(const std::string& whose, double amount) {
  if (perSecond <= 0) return;
  const std::scoped_lock lock(mutex);
  Present(whose).left -= amount;
}

int SharedAllowances::Take(const Asker& asker, double amount) {
  if (!asker.player.empty()) {
    if (const int wait = ofPlayers.Take(asker.player, amount)) return wait;
  }
  if (!CountsForAddress(asker)) return 0;
  const double part = InShare(asker, amount);
  int wait = asker.household.empty() ? 0 : ofHouseholds.Take(ShareOf(asker, asker.Home()), part);
  if (wait == 0) wait = ofAddresses.Take(ShareOf(asker, asker.Crowd()), part);
  return !asker.player.empty() && little.Take(asker.player, amount) == 0 ? 0 : wait;
}

void SharedAllowances::Spend(const Asker& asker, double amount) {
  if (!asker.player.empty()) ofPlayers.Spend(asker.player, amount);
  if (!CountsForAddress(asker)) return;
  const double part = InShare(asker, amount);
  if (!asker.household.empty()) ofHouseholds.Spend(ShareOf(asker, asker.Home()), part);
  ofAddresses.Spend(ShareOf(asker, asker.Crowd()), part);
  little.Spend(asker.player, amount);
}
