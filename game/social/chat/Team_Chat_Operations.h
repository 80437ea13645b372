#pragma once

#include <functional>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "engine/time/Routine.h"
#include "game/social/chat/MessageTypesClass.h"

class Transaction;

// The team chats in the database. Each operation touches only the fields that it is about, and always answers; Offline
// too when the community is switched off.
namespace Team_Chat_Operations {

// In the first second from its own on that is free in the sender's document. Cancelled for one without text.
[[nodiscard]] Promise<CloudResult> PostMessage(const MessageTypesClass& message);
// A message that has been deleted is not made again.
void ModifiedMessage(const std::string& teamId, const MessageTypesClass& message);
// For a text that several players change. `change` gets it as it is stored now, and may add writes of its own or
// cancel; it is as in Documents::Transact. Cancelled when the message is gone.
[[nodiscard]] Promise<CloudResult> ChangeMessage(const std::string& teamId, const MessageTypesClass& message,
                                                 std::function<void(std::string& text, Transaction&)> change);
void DeleteMessage(const std::string& teamId, const MessageTypesClass& message);
void WaitForDeleteMessage(const std::string& teamId, const MessageTypesClass& message, Callback<bool> callback);

void DeleteAllRequestToJoinMessages(const std::string& teamId, Callback<bool> callback);
// Leaves the team's first notice, requests and gifts.
void DeleteAllChatTypeMessages(const std::string& teamId, Callback<bool> callback);
// Whether any was removed.
void DeleteRequestingHeartMessages(const std::string& teamId, const std::string& userId, Callback<bool> callback = {});

// The messages of the known players, unsorted.
void FetchChatHistory(const std::string& teamId, Callback<bool, const MessageList&> callback);

// Also takes the known members out of the team.
void DeleteChat(const std::string& teamId);
void DeleteAllChat();
Routine WaitForDeleteAllChatHistory(Callback<bool> isDeleteSuccessCall);

}  // namespace Team_Chat_Operations
