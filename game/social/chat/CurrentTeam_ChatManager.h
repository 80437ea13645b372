#pragma once

#include "engine/objects/Event.h"
#include "game/social/chat/CurrentTeamChatListener.h"

// Holds the messages of the player's own team, for the chat's screen.
namespace CurrentTeam_ChatManager {

// The screen must check its rows again, for example after a message was deleted or the player has changed teams.
inline Event<> onTeamPanelChatModified;
// One message was added, changed or removed.
inline Event<> onNewMsgAddUpdate;

bool IsInitialize();
void Initialize();
int CurrentGeneratedChat();
// Returns the id of the team whose chat is followed now, or an empty text.
const std::string& previousTeamChatID();

// Starts to follow the chat of this team, unless it is followed already. This only works once the community popup has
// been opened.
void ListenMyTeamChat(std::string teamId);
void OnCurrentTeamChatMsgUpdate(const MessagePtr& msg, CurrentTeamChatListener::Change documentType,
                                const std::string& teamid);
// Stops following the chat, and forgets its messages.
void FlusOldChatPanel();
void ClearChatData();

// These two remove a message only from this device's list, not from the database.
void RemoveMessage(const std::string& userId, int64_t msgtime);
void DeleteMessageOnUIChatHistory(const MessageTypesClass& deleteMessage);

void ShortChatHistory();
// Returns the messages as the screen shows them: first the notice that the team was founded, then the messages by time,
// then the requests to join.
MessageList GetChatMessageData();
// Deletes the chat for the whole team. Only messages that somebody may still need stay, such as requests and gifts.
void DeleteChatTypeAllMessages();

inline void RaiseOnTeamsPanelChatModified() { onTeamPanelChatModified.Raise(); }
inline void RaiseOnNewMsgUpdate() { onNewMsgAddUpdate.Raise(); }

}  // namespace CurrentTeam_ChatManager
