#pragma once

#include <functional>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/social/chat/MessageTypesClass.h"

class Transaction;

// The team chats in the database. Each operation touches only the fields that it is about.
// One that is refused (the community is switched off, or there is no network) does NOT call back, unless it says so.
namespace Team_Chat_Operations {

// A message without text is refused too.
void PostMessage(const MessageTypesClass& message, Callback<bool> MessageSentCall = {});
// A message that has been deleted is not made again.
void ModifiedMessage(const std::string& teamId, const MessageTypesClass& message);
// For a text that several players change. `change` gets it as it is stored now, and may add writes of its own or
// cancel; it can run more than once. Always answers; Cancelled when the message is gone.
Promise<CloudResult> ChangeMessage(const std::string& teamId, const MessageTypesClass& message,
                                   const std::function<void(std::string& text, Transaction&)>& change);
void DeleteMessage(const std::string& teamId, const MessageTypesClass& message);
void WaitForDeleteMessage(const std::string& teamId, const MessageTypesClass& message, Callback<bool> callback);

void DeleteAllRequestToJoinMessages(const std::string& teamId, Callback<bool> callback);
// Leaves the team's first notice, requests and gifts.
void DeleteAllChatTypeMessages(const std::string& teamId, Callback<bool> callback);
// Always answers: whether any was removed.
void DeleteRequestingHeartMessages(const std::string& teamId, const std::string& userId, Callback<bool> callback = {});

// The messages of the known players, unsorted.
void FetchChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback);

// Also takes the known members out of the team.
void DeleteChat(const std::string& teamId);
void DeleteAllChat();
Routine WaitForDeleteAllChatHistory(Callback<bool> isDeleteSuccessCall);

}  // namespace Team_Chat_Operations
