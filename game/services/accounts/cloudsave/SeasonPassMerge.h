#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/cloud/FieldValue.h"
#include "engine/time/DateTime.h"

// The passes in the cloud copy. What either side has bought or taken stays so; the later period wins, and keys count
// only in the period in which they were won.
namespace SeasonPassMerge {

// The start of the period that an id such as "RURA#03/15/2026 00:00:00#" names.
std::optional<DateTime> PeriodOf(std::string_view passID);
// The documents with the passes' fields as they should be stored on this device.
std::vector<Fields> Reconciled(std::vector<Fields> documents);

}  // namespace SeasonPassMerge
