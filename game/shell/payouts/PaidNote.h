#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Description.h"
#include "game/shell/helpers/ItemAmountPair.h"

// One entry of Payouts, in the local store and in the cloud save. A note with a `gift` proves that this gift was
// claimed. A note without one is a receipt: a payment that the player hasn't seen yet.
struct PaidNote {
  static void Describe(Description<PaidNote>& type) {
    type.Field("gift", &PaidNote::gift)
        .Field("by", &PaidNote::by)
        .Field("from", &PaidNote::from)
        .Field("until", &PaidNote::until)
        .Field("paid", &PaidNote::paid)
        .Field("rewards", &PaidNote::rewards)
        .Field("isTakenBack", &PaidNote::isTakenBack)
        .Field("step", &PaidNote::step)
        .Field("receipt", &PaidNote::receipt)
        .Field("sources", &PaidNote::sources);
  }

  bool IsReceipt() const { return gift.empty(); }
  bool IsSame(const PaidNote& other) const {
    return gift == other.gift && by == other.by && from == other.from && (!IsReceipt() || receipt == other.receipt);
  }
  bool IsSameGift(const PaidNote& other) const {
    return gift == other.gift && from < other.until && other.from < until;
  }
  // A prize can grow after it was paid, such as the coin chest of a pass. What was added is a gift of its own. Its name
  // begins with the name of the first gift and a plus sign.
  bool IsGrowthOf(const PaidNote& other) const { return gift.starts_with(other.gift + '+'); }

  std::string gift;
  // The device that has paid.
  std::string by;
  // These two are the start and the end of the gift's round, in Unix seconds.
  int64_t from = 0;
  int64_t until = 0;
  // The time of the payment, in Unix seconds. It can be long after the round.
  int64_t paid = 0;
  std::vector<ItemAmountPair> rewards;
  bool isTakenBack = false;
  // These two are numbers from the paying device. All that it notes in the same frame has the same `step`, so a gift's
  // receipts can be found. Each receipt has a `receipt` number of its own.
  int step = 0;
  int receipt = 0;
  std::vector<std::string> sources;
};
