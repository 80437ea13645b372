#pragma once

#include <string>
#include <vector>

// Who wants something done.
struct Asker {
  bool HasPlayed() const { return !player.empty() && !isNew; }

  // With whom he shares what an address has: who has played for a day does not pay for all that are new there.
  std::string Crowd() const { return HasPlayed() ? address + " old" : address; }
  // The same of his household, which has a part of that; empty where it cannot be told.
  std::string Home() const { return HasPlayed() && !household.empty() ? household + " old" : household; }
  // The fewest from whom he can be told.
  std::string Neighbours() const { return household.empty() ? Crowd() : Home(); }
  // What strangers do counts for all who cannot be told from them.
  const std::string& NameForAccounts() const {
    return !player.empty() ? player : !household.empty() ? household : address;
  }

  // For FairTurns.
  std::vector<std::string> Place() const { return {Crowd(), household, player.empty() ? "says " + says : player}; }

  std::string address;
  // Within the address, as ClientAddress::HouseholdOf tells it.
  std::string household = {};
  // The mark of his device; empty for those without a pass.
  std::string player = {};
  // In his first day.
  bool isNew = false;
  // The device that he says he is, without a pass for it.
  std::string says = {};
};
