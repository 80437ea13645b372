#pragma once

#include "engine/objects/Callback.h"
#include "game/social/chat/MessageTypesClass.h"

// Watches the chat of one team, and reports each message that is added, changed or removed. If a sender's record is not
// loaded, it is read first, and the messages are reported after that.
namespace CurrentTeamChatListener {

enum class Change { Added, Changed, Removed };
// Called with the message, what has happened to it, and the team's id.
using Hearer = Callback<const MessagePtr&, Change, const std::string&>;

void StartListener(const std::string& teamID, Hearer callback);
void StopListner();
bool IsTeamChatListnerActive();
// True once the database has sent the messages that are in the chat.
bool HasHeard();

}  // namespace CurrentTeamChatListener
