#pragma once

#include "engine/cloud/FieldValue.h"

namespace PaidTwice {

// Of what this device has paid, whatever another one had paid before: it is taken off the wallet. Before anything else
// of that document is merged.
void TakeBack(const Fields& document);

}  // namespace PaidTwice
