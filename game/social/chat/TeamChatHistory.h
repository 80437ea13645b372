#pragma once

#include "game/social/chat/MessageTypesClass.h"

// The messages that the team chat's screen shows. Usually this is the same list as in CurrentTeam_ChatManager, not a
// copy.
namespace TeamChatHistory {

bool IsInitialized();
// Replaces the list with a new, empty one.
void Initialize();
MessageList& CurrentTeamChatHistoryData();
void SetTeamChatHistory(std::shared_ptr<MessageList> list);
void ClearTeamChatHistory();

}  // namespace TeamChatHistory
