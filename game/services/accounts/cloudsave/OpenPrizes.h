#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"
#include "game/shell/payouts/PaidNote.h"

// Saves prizes that would get lost when a player without an account signs in to an existing account.
//
// The account may have reached a prize without claiming it, while the player has claimed the same prize on this device.
// After the merge it counts as claimed. But of the two balances only the larger one stays, so the payment may be gone.
// This class adds such prizes to the balances of the account.
class OpenPrizes {
 public:
  // Finds the account's unclaimed prizes. Call this before the documents are merged.
  explicit OpenPrizes(const std::vector<Fields>& copy);
  // Adds the prizes that were claimed on this device. Call this after the claims are merged, and before the balances
  // are.
  void KeepWhatIsClaimed() const;

 private:
  std::vector<PaidNote> open;
};
