#pragma once

#include "engine/objects/Event.h"
#include "game/social/chat/CurrentTeamChatListener.h"

// The chat of the player's own team, as the chat screen shows it.
namespace CurrentTeam_ChatManager {

// The list may be another now.
inline Event<> onTeamPanelChatModified;
// One message has come, changed or gone.
inline Event<> onNewMsgAddUpdate;

bool IsInitialize();
void Initialize();
int CurrentGeneratedChat();
// The team whose chat is followed; empty for none.
const std::string& previousTeamChatID();

// Does nothing when that chat is followed already.
void ListenMyTeamChat(std::string teamId);
void OnCurrentTeamChatMsgUpdate(const MessagePtr& msg, CurrentTeamChatListener::Change documentType,
                                const std::string& teamid);
// Stops following, and forgets the messages.
void FlusOldChatPanel();
void ClearChatData();

// Removing messages changes this device's list only.
void RemoveMessage(const std::string& userId, int64_t msgtime);
void DeleteMessageOnUIChatHistory(const MessageTypesClass& deleteMessage);

void ShortChatHistory();
// The team's first notice, then the messages by time, then the requests to join.
MessageList GetChatMessageData();
// Clears the chat for the whole team.
void DeleteChatTypeAllMessages();

inline void RaiseOnTeamsPanelChatModified() { onTeamPanelChatModified.Raise(); }
inline void RaiseOnNewMsgUpdate() { onNewMsgAddUpdate.Raise(); }

}  // namespace CurrentTeam_ChatManager
