#pragma once

#include "engine/cloud/FieldValue.h"

namespace PaidTwice {

// Takes off the wallet what this device has paid out after another one had done so already. It comes before anything
// else of that document is merged.
void TakeBack(const Fields& document);

}  // namespace PaidTwice
