#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

namespace PaidTwice {

// Takes back what this device has paid, if another one had already paid the same gift. Call this before anything else
// in the documents is merged.
void TakeBack(const std::vector<Fields>& documents);

}  // namespace PaidTwice
