#pragma once

#include <string_view>

#include "engine/cloud/Deed.h"
#include "engine/time/Promise.h"

// What to do when a write to the cloud fails. The compiler doesn't let you ignore the result of a write. Handle it
// yourself, or use one of these functions. Don't use up anything of the player's until the result is Done: a text stays
// in its field, no waiting time begins, and no coins are spent.
namespace CloudErrors {

// For a write that the player has asked for. If it fails, a toast says why. Returns whether the write has succeeded.
Promise<bool> ToastIfFailed(const Promise<CloudResult>& write);
void ShowToast(CloudResult failure);
// These two are for writes that nobody waits for. If one fails, nothing is lost, so the failure is only logged.
void LogIfFailed(const Promise<CloudResult>& write, std::string_view what);
void LogIfFailed(const Promise<DeedAnswer>& deed, std::string_view what);

}  // namespace CloudErrors
