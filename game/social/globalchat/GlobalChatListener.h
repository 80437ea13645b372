#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"

struct DocumentChanges;

// Follows the whole global chat and feeds GlobalChatManager.
namespace GlobalChatListener {

// The action runs once, when all entries of the first snapshot have been handed over.
void ListenGlobalChatData(Callback<> actionToCallOnListenComplete);
// The entries of a sender who is not known yet are handed over when his record has been read.
Promise<> GlobalChatDataChangeOperations(const DocumentChanges& snapshot);
void RemoveGlobalChatListeners();

}  // namespace GlobalChatListener
