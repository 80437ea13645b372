#pragma once

#include <vector>

#include "game/shell/purse/PaidNote.h"

// What earlier games have noted in other places, as receipts. What another device has paid, that one tells of.
namespace OlderReceipts {

// False when there was none.
bool MoveInto(std::vector<PaidNote>& notes);

}  // namespace OlderReceipts
