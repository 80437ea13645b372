#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/social/chat/MessageTypesClass.h"

// Reads and changes the team chats in the database. Every callback is called and every promise is resolved, even
// without a network or while the community is switched off.
namespace Team_Chat_Operations {

// Stores the message in the player's own document. If an earlier run of the game has sent it without getting an answer,
// `earlierTry` is the second of that try.
// Returns Cancelled if the text is empty or the player has asked for lives too soon, and Missing if the player is no
// longer in the team.
[[nodiscard]] Promise<CloudResult> PostMessage(const MessageTypesClass& message, int64_t earlierTry = 0);
void DeleteMessage(const std::string& teamId, const MessageTypesClass& message);
void WaitForDeleteMessage(const std::string& teamId, const MessageTypesClass& message, Callback<bool> callback);
// Only for the team's leader. Requests, gifts and the notice that the team was founded stay.
void DeleteAllChatTypeMessages(const std::string& teamId, Callback<bool> callback);

// Reads a team's messages, unsorted. Leaves out senders whose records are not loaded.
void FetchChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback);

// These two are for developers. They delete the chats of all teams.
void DeleteAllChat();
Routine WaitForDeleteAllChatHistory(Callback<bool> isDeleteSuccessCall);

}  // namespace Team_Chat_Operations
