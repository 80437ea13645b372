#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

// The endless treasure in the cloud copy. Its counters begin anew with each run, so they come with the run's phase: of
// two phases the one that ends later is the present one.
namespace TreasureMerge {

// The documents with the treasure's fields as they should be stored on this device.
std::vector<Fields> Reconciled(std::vector<Fields> documents);

}  // namespace TreasureMerge
