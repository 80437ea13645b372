#pragma once

#include <string>

#include "engine/time/Promise.h"

namespace PlayerTraces {

// Deletes what the player, whose account is gone, has left with others: friendships with their chats, requests, lives
// that wait for him, and his messages to the world and to that team.
Promise<> Delete(const std::string& teamId);

}  // namespace PlayerTraces
