#pragma once

#include "engine/cloud/Deed.h"

// The wait between two requests for lives. He may have asked on another device, or right before the game ended.
namespace AskRest {

// What a post's answer is for the bar that has sent it. Where the store says that he has asked too soon, `key` takes
// the moment at which he did, and the result is Cancelled: the countdown tells him the rest.
CloudResult ResultOf(const DeedAnswer& answer, const char* key);

}  // namespace AskRest
