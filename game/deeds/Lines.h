#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What the deeds of all chats have in common.
namespace Lines {

// Of his own words in one chat so many stay: a document takes only so much, and then he could say nothing more.
inline constexpr size_t kMostOwn = 100;

// The first second from now on that is no field of the document yet: what stands there may not be written over. Refuses
// who is ahead of the clock already.
int64_t FreeSecond(Deed& deed, const Document& document);
// What the player wants to say, without the blanks around it, as a chat stores it. Refuses what he cannot have written.
std::string Checked(Deed& deed, MessageType kind, std::string_view text);
// A post whose answer was lost may stand, and its player sends it again. Whether what stands is that. Others sign a
// request for lives.
bool IsSame(MessageType kind, std::string_view standing, std::string_view posted);
// Puts the life into the asker's mailbox, in the helper's name.
void AddLife(Deed& deed, const std::string& asker, std::string_view helpersName);
// These fields of a player's record, with a new "LastUpdateTime", without which no listener hears them. It lies a
// little ahead for those whose clocks are fast.
Fields Stamped(const Deed& deed, Fields changed);

}  // namespace Lines
