#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

struct DocumentChanges;

// Watches the global chat, and passes all its messages to GlobalChatManager.
namespace GlobalChatListener {

// Starts to listen. Calls the action once, when the manager has all messages that were in the chat at the start.
void ListenGlobalChatData(Callback<> actionToCallOnListenComplete);
// Passes the changes to the manager. If a sender's record is not loaded, it is read first, and the sender's messages
// follow after that.
Promise<> GlobalChatDataChangeOperations(const DocumentChanges& snapshot);
void RemoveGlobalChatListeners();

}  // namespace GlobalChatListener
