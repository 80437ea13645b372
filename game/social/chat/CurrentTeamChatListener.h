#pragma once

#include "engine/objects/Callback.h"
#include "game/social/chat/MessageTypesClass.h"

// Follows the members' documents of one team's chat, and tells of every message that comes, changes or goes.
// The messages of a sender who is not known yet are told when his record has been read.
namespace CurrentTeamChatListener {

enum class Change { Added, Changed, Removed };
// The record, what became of it, and the team's id.
using Hearer = Callback<const MessagePtr&, Change, const std::string&>;

void StartListener(const std::string& teamID, Hearer callback);
void StopListner();
bool IsTeamChatListnerActive();
// Whether the store has told what is in the chat.
bool HasHeard();

}  // namespace CurrentTeamChatListener
