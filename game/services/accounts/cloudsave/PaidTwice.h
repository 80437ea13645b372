#pragma once

#include <vector>

#include "engine/cloud/FieldValue.h"

namespace PaidTwice {

// Takes off the wallet what this device has paid out after another one had done so already. It comes before anything
// else of these documents is merged.
void TakeBack(const std::vector<Fields>& documents);

}  // namespace PaidTwice
