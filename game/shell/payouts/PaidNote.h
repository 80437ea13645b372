#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Description.h"
#include "game/shell/helpers/ItemAmountPair.h"

// One line of Payouts, as it is stored and as the cloud copy has it: a gift that was claimed, or, without a gift, a
// receipt for what the player has yet to be told of.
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
  // What a gift has grown by since it was paid is noted under its name and a plus.
  bool IsGrowthOf(const PaidNote& other) const { return gift.starts_with(other.gift + '+'); }

  std::string gift;
  // The installation that has paid.
  std::string by;
  // In Unix seconds.
  int64_t from = 0;
  int64_t until = 0;
  // A prize may be fetched long after its event.
  int64_t paid = 0;
  std::vector<ItemAmountPair> rewards;
  bool isTakenBack = false;
  // Numbers of that installation: for the frame, in which a gift is claimed and paid, and for each receipt.
  int step = 0;
  int receipt = 0;
  std::vector<std::string> sources;
};
