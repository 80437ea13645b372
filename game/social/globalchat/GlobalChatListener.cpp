#include "game/social/globalchat/GlobalChatListener.h"

#include "engine/objects/PerApp.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/social/globalchat/GlobalChatManager.h"

namespace {

// One run of the listener. When it ends, nothing that it asked for is heard any more.
struct GlobalListening : Tracked {};

PerApp<std::unique_ptr<GlobalListening>> globalChatListener;

using EntryTaker = void (GlobalChatManager::*)(const GlobalChatData&);

void HandOverEntries(const Document& sender, EntryTaker take) {
  for (const auto& [name, value] : sender.GetFields()) {
    const std::optional<GlobalChatData> entry = GlobalChatData::Read(sender.Id(), name, value);
    if (entry && GlobalChatManager::Instance) (*GlobalChatManager::Instance.*take)(*entry);
  }
}

Promise<> HandOverWhenKnown(const Document& sender, EntryTaker take) {
  if (sender.GetFields().empty() || AllUsers::GetUserDetail(sender.Id())) {
    HandOverEntries(sender, take);
    return Promise<>::Done();
  }
  const Ref<GlobalListening> run = globalChatListener->get();
  return UserManager::GetUserFromServerByID(sender.Id()).Then(Forever(), [run, sender, take](const UserPtr& record) {
    if (record && run) HandOverEntries(sender, take);
  });
}

}  // namespace

void GlobalChatListener::ListenGlobalChatData(Callback<> actionToCallOnListenComplete) {
  *globalChatListener = std::make_unique<GlobalListening>();
  const Ref<GlobalListening> run = globalChatListener->get();
  const auto hear = [run, done = std::move(actionToCallOnListenComplete)](const DocumentChanges& snapshot) {
    GlobalChatDataChangeOperations(snapshot).Then(Forever(), [run, done, isFirst = snapshot.isFirst] {
      if (run && isFirst) done();
    });
  };
  FirebaseDocumentPaths::GetGlobalChatCollection().Listen(run, hear);
}

Promise<> GlobalChatListener::GlobalChatDataChangeOperations(const DocumentChanges& snapshot) {
  std::vector<Promise<>> handedOver;
  for (const Document& sender : snapshot.added)
    handedOver.push_back(HandOverWhenKnown(sender, &GlobalChatManager::GlobalChatDataAdded));
  for (const Document& sender : snapshot.modified)
    handedOver.push_back(HandOverWhenKnown(sender, &GlobalChatManager::GlobalChatDataModified));
  return AllOf(handedOver);
}

void GlobalChatListener::RemoveGlobalChatListeners() {
  if (auto* const run = globalChatListener.IfMade()) run->reset();
}
