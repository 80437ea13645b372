#pragma once

#include <chrono>
#include <mutex>
#include <string>
#include <unordered_map>

#include "tools/host/Asker.h"

// How much of something each may have: so much a second on average, and what he has not used for a while at once.
class Allowances {
 public:
  // A rate of 0 sets no limit.
  Allowances(double perSecond, double saved) : perSecond(perSecond), saved(saved) {}

  // 0 when he gets it, and else nothing but the seconds after which he should ask again.
  int Take(const std::string& whose, double amount);
  // What it costs is known only afterwards.
  void Spend(const std::string& whose, double amount);
  bool HasLeft(const std::string& whose) { return Take(whose, 0) == 0; }

 private:
  using Time = std::chrono::steady_clock;
  struct Account {
    double left;
    Time::time_point at;
  };

  double LeftOf(const Account& account, Time::time_point now) const;
  Account& Present(const std::string& whose);

  const double perSecond;
  const double saved;
  std::mutex mutex;
  std::unordered_map<std::string, Account> accounts;
  size_t tidyAt = 10'000;
};

// What each player may have, what an address may have, and each of its households an eighth of that: for all who are
// new there, and twice as much for the others. Many can be new in no time, but they shut out nobody who has played for
// a day, or wants only a little.
class SharedAllowances {
 public:
  SharedAllowances(double perSecond, double addressPerSecond, double secondsSaved)
      : ofPlayers(perSecond, perSecond * secondsSaved),
        ofAddresses(addressPerSecond, addressPerSecond * secondsSaved),
        ofHouseholds(addressPerSecond / kHouseholds, addressPerSecond / kHouseholds * secondsSaved),
        little(perSecond * kLittle, perSecond * kLittle * secondsSaved) {}

  // As for Allowances.
  int Take(const Asker& asker, double amount);
  void Spend(const Asker& asker, double amount);

 private:
  // Of what one player may have.
  static constexpr double kLittle = 0.05;
  static constexpr double kHouseholds = 8;

  Allowances ofPlayers;
  Allowances ofAddresses;
  Allowances ofHouseholds;
  Allowances little;
};
