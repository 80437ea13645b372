#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// What friends do together. Each deed changes both players' records, or neither. A friendship goes by its id, and a
// line of its chat by its second.
namespace FriendDeeds {

// Refused as "asked" by him. Who is his friend by now has succeeded, here and in Accept.
DeedCall Ask(const std::string& player);
// For either of the two.
DeedCall DropRequest(const std::string& from, const std::string& to);
// An id that one of the two has already is kept, and so is its chat. Refused as "crowded" if one of them has too many
// friends.
DeedCall Accept(const std::string& asker, const std::string& newFriendship);
// The chat goes too.
DeedCall Part(const std::string& player);

// `since` is as in TeamChat::Say.
DeedCall Say(const std::string& friendship, MessageType kind, const std::string& text, int64_t since = 0);
// His own words, or a life that he has taken.
DeedCall Delete(const std::string& friendship, const std::string& sender, int64_t second);
DeedCall MarkSeen(const std::string& friendship, int64_t second);
// As in TeamChat::Help.
DeedCall Help(const std::string& friendship, const std::string& asker, int64_t second);

// Whoever deletes his account leaves nothing with his friends, in the world's chat and in that team's.
DeedCall Vanish(const std::string& team);

}  // namespace FriendDeeds
