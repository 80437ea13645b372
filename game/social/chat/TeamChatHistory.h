#pragma once

#include "game/social/chat/MessageTypesClass.h"

// The messages that the chat screens read. Most of the time it is the very list of CurrentTeam_ChatManager.
namespace TeamChatHistory {

bool IsInitialized();
// A new empty list of its own.
void Initialize();
MessageList& CurrentTeamChatHistoryData();
void SetTeamChatHistory(std::shared_ptr<MessageList> list);
void ClearTeamChatHistory();

}  // namespace TeamChatHistory
