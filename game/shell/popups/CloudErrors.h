#pragma once

#include <string_view>

#include "engine/cloud/Deed.h"
#include "engine/time/Promise.h"

// Where the answers of writes to the cloud end. The compiler lets nobody drop one: it has code of its own, or one of
// these. Until it is Done nothing of the player's is used up: his text stays in its field, his waiting time has not
// begun, his coins are there.
namespace CloudErrors {

// For what the player has asked for: a toast says what has gone wrong. Gives whether it was done.
Promise<bool> ToastIfFailed(const Promise<CloudResult>& write);
void ShowToast(CloudResult failure);
// For what nobody waits for, and what costs nothing when it is missing.
void LogIfFailed(const Promise<CloudResult>& write, std::string_view what);
void LogIfFailed(const Promise<DeedAnswer>& deed, std::string_view what);

}  // namespace CloudErrors
