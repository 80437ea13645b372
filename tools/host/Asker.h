#pragma once

#include <string>

// Who wants something done.
struct Asker {
  const std::string& NameForAccounts() const { return player.empty() ? address : player; }

  std::string address;
  // The mark of his device; empty for those without a pass.
  std::string player;
  // In his first day.
  bool isNew = false;
};
