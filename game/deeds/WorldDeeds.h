#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What players do in the chat of all players.
namespace WorldDeeds {

// Only the newest lines stay. `since` is as in TeamChat::Say.
DeedCall Say(MessageType kind, const std::string& text, int64_t since = 0);
// As in TeamChat::Help. The life is a line of the helper's.
DeedCall Help(const std::string& asker, int64_t second);

}  // namespace WorldDeeds
