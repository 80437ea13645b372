#pragma once

#include "engine/cloud/Deed.h"
#include "game/deeds/ChatTexts.h"

// Deeds between friends. Each one changes the records of both players, or neither. `friendship` is a friendship's id,
// and `second` is the time at which a message in its chat was sent.
namespace FriendDeeds {

// Sends a friend request. Refused as "asked" if the other player has already sent one to this player. If the two are
// friends by now, this succeeds without a change, and so does Accept.
DeedCall SendRequest(const std::string& player);
// Deletes a friend request. Both the sender and the receiver may do this.
DeedCall DropRequest(const std::string& from, const std::string& to);
// Accepts a friend request. `newFriendship` is the id for the friendship. If one of the two players still has an older
// id for it, that id and its chat are kept. Refused as "crowded" if one of them has too many friends.
DeedCall Accept(const std::string& asker, const std::string& newFriendship);
// Ends the friendship and deletes its chat.
DeedCall Unfriend(const std::string& player);

// Sends a message. For `since` see TeamChat::Say.
DeedCall Say(const std::string& friendship, MessageType kind, const std::string& text, int64_t since = 0);
// Deletes a message. Players can delete their own messages, and messages that bring them a life.
DeedCall Delete(const std::string& friendship, const std::string& sender, int64_t second);
DeedCall MarkSeen(const std::string& friendship, int64_t second);
// Sends a life to the author of a request for lives. For the refusals see TeamChat::Help.
DeedCall Help(const std::string& friendship, const std::string& asker, int64_t second);

// Deletes everything that the player's account has stored for others: the public record, the friendships, and the
// messages in the global chat and in the chat of `team`. The cloud save is deleted too. The player must have left the
// team before.
DeedCall DeletePlayer(const std::string& team);

}  // namespace FriendDeeds
