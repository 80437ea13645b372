#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"
#include "game/shell/payouts/PaidNote.h"

// Saves prizes that would get lost when a guest signs in to an account.
//
// The account may have reached a prize that it has not claimed, and the guest may have claimed the same prize. After
// the merge it counts as claimed. But of the two balances only the larger one stays, so the guest's payment may be
// gone. This class adds such prizes to the account's balance.
class OpenPrizes {
 public:
  // Finds the account's unclaimed prizes. Call this before the documents are merged.
  explicit OpenPrizes(const std::vector<Fields>& copy);
  // Adds the prizes that the guest has claimed. Call this after the claims are merged, and before the balances are.
  void KeepWhatIsClaimed() const;

 private:
  std::vector<PaidNote> open;
};
