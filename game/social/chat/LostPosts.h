#pragma once

#include <cstdint>
#include <string>

#include "engine/cloud/CloudResult.h"

// Remembers messages whose answer from the database was lost. Such a message may be stored all the same. If the player
// sends it again, the deed first looks for it, so that it doesn't appear twice.
namespace LostPosts {

// By how many seconds this device's clock may be ahead of the second under which the database stores a message.
inline constexpr int64_t kMaxApart = 5;

// Returns the second from which the deed must look for an earlier try of this message, or 0 if there was none in the
// last hour. `post` is the chat, the kind and the text, for example "7000001 ChatType:Hello".
int64_t EarlierTry(const std::string& post);
// Call this with the answer to each message. `second` is the time at which it was sent.
void Note(const std::string& post, int64_t second, CloudResult answer);

}  // namespace LostPosts
