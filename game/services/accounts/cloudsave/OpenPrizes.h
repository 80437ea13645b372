#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"
#include "game/shell/payouts/PaidNote.h"

// The prizes that an account could still claim as a guest's game comes into it. What he has claimed too is claimed from
// then on, for both; but of two balances that have never met the larger one stays, and his payment is not in it. So the
// account gets that prize with the merge, and nothing else of what guests were paid.
class OpenPrizes {
 public:
  // From the documents of the account, before they are merged.
  explicit OpenPrizes(const std::vector<Fields>& copy);
  // Between the merge of the claims and that of the balances.
  void KeepWhatIsClaimed() const;

 private:
  std::vector<PaidNote> open;
};
