#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/time/DateTime.h"

// The passes in the cloud copy. What either side has bought or taken stays so; the later period wins, and keys count
// only in the period in which they were won.
namespace SeasonPassMerge {

// "a$b" and "b$c" as "a$b$c".
std::string JoinIds(const std::string& own, const std::string& theirs);
// The start of the period that an id such as "RURA#03/15/2026 00:00:00#" names.
std::optional<DateTime> PeriodOf(std::string_view passID);
// The keys of a period.
struct Keys {
  static Keys Stored();
  static Keys In(const Fields& document);
  void Store() const;

  // By their keys in the store, with the period's id.
  Fields values;
};
// Those of the earlier of two periods, this device's and the copy's. A merge drops them.
std::optional<Keys> LeftBy(const std::vector<Fields>& documents);
// After it, when the claims of both are known: what they have opened may not have been paid on either side.
void Pay(const Keys& left);

// The documents with the passes' fields as they should be stored on this device.
std::vector<Fields> Reconciled(std::vector<Fields> documents);

}  // namespace SeasonPassMerge
