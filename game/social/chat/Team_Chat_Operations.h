#pragma once

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/social/chat/MessageTypesClass.h"

// The team chats in the database. Each operation always answers; Offline too when the community is switched off.
namespace Team_Chat_Operations {

// In the player's own document, in the first second that is free. Cancelled for one without text,
// Missing for who is no longer in that team. An earlier start of the game may have tried it in that second.
[[nodiscard]] Promise<CloudResult> PostMessage(const MessageTypesClass& message, int64_t earlierTry = 0);
void DeleteMessage(const std::string& teamId, const MessageTypesClass& message);
void WaitForDeleteMessage(const std::string& teamId, const MessageTypesClass& message, Callback<bool> callback);
// Leaves the team's first notice, requests and gifts.
void DeleteAllChatTypeMessages(const std::string& teamId, Callback<bool> callback);

// The messages of the known players, unsorted.
void FetchChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback);

// For developers.
void DeleteAllChat();
Routine WaitForDeleteAllChatHistory(Callback<bool> isDeleteSuccessCall);

}  // namespace Team_Chat_Operations
