#pragma once

#include <string>

// Who wants something done.
struct Asker {
  const std::string& NameForAccounts() const { return player.empty() ? address : player; }

  // With whom he takes turns: those at his address, but who has played for a day does not wait for all that are new
  // there.
  std::string Crowd() const { return player.empty() || isNew ? address : address + " old"; }

  std::string address;
  // The mark of his device; empty for those without a pass.
  std::string player;
  // In his first day.
  bool isNew = false;
};
