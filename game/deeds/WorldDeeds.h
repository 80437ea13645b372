#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// Deeds in the global chat, which all players share.
namespace WorldDeeds {

// Sends a message. The chat keeps only the newest messages. For `since` see TeamChat::Say.
DeedCall Say(MessageType kind, const std::string& text, int64_t since = 0);
// Sends a life to the author of a request for lives. For the refusals see TeamChat::Help.
DeedCall Help(const std::string& asker, int64_t second);

}  // namespace WorldDeeds
