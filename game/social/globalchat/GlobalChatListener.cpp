#include "game/social/globalchat/GlobalChatListener.h"

#include <algorithm>
#include <deque>
#include <functional>

#include "engine/objects/PerApp.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/social/globalchat/GlobalChatManager.h"

namespace {

// Reading this many messages takes a few milliseconds.
constexpr int kLinesPerFrame = 200;

using EntryTaker = void (GlobalChatManager::*)(const GlobalChatData&);

// Exists while the global chat is followed. Answers that arrive later are ignored.
class GlobalListening : public Tracked {
 public:
  // Passes all messages of these senders to the manager's function `take`, oldest first. There can be thousands, so
  // this is spread over many frames. A later call waits until the earlier ones are done.
  Promise<> HandOver(const std::vector<Document>& senders, EntryTaker take) {
    Batch& batch = waiting.emplace_back(Batch{take, senders});
    for (const Document& sender : batch.senders) {
      for (const auto& field : sender.GetFields())
        batch.lines.push_back({Json::Node(field.first).AsInteger().value_or(0), &sender, &field});
    }
    std::ranges::stable_sort(batch.lines, {}, &Line::second);
    const Promise<> done = batch.done;
    if (!isBusy) RunFor(this, HandOverAll());
    return done;
  }

 private:
  struct Line {
    int64_t second;
    const Document* sender;
    const Fields::value_type* field;
  };
  struct Batch {
    EntryTaker take;
    std::vector<Document> senders;
    std::vector<Line> lines;
    Promise<> done;
  };

  Routine HandOverAll() {
    isBusy = true;
    // A handler of the manager's events may stop the listener, and that deletes this object.
    const Ref<GlobalListening> self(this);
    for (int count = 1; !waiting.empty();) {
      const Batch batch = std::move(waiting.front());
      waiting.pop_front();
      for (const Line& line : batch.lines) {
        if (count++ % kLinesPerFrame == 0) co_await NextFrame();
        const auto entry = GlobalChatData::Read(line.sender->Id(), line.field->first, line.field->second);
        if (entry && GlobalChatManager::Instance) (*GlobalChatManager::Instance.*batch.take)(*entry);
        if (!self) co_return;
      }
      batch.done.Resolve();
      if (!self) co_return;
    }
    isBusy = false;
  }

  std::deque<Batch> waiting;
  bool isBusy = false;
};

PerApp<std::unique_ptr<GlobalListening>> globalChatListener;

bool IsSenderKnown(const Document& sender) {
  return sender.GetFields().empty() || AllUsers::GetUserDetail(sender.Id()) != nullptr;
}

void HandOver(const std::vector<Document>& senders, EntryTaker take, std::vector<Promise<>>& handedOver) {
  const Ref<GlobalListening> run = globalChatListener->get();
  std::vector<Document> unknown = senders;
  const auto [first, last] = std::ranges::stable_partition(unknown, std::not_fn(&IsSenderKnown));
  const std::vector<Document> known(first, last);
  unknown.erase(first, last);
  if (!known.empty()) handedOver.push_back(run->HandOver(known, take));
  if (unknown.empty()) return;
  LoadTeamUsersFromFirebase::Ids ids;
  for (const Document& sender : unknown) ids.push_back(sender.Id());
  const Promise<> told = handedOver.emplace_back();
  const auto tell = [=]() mutable {
    std::erase_if(unknown, std::not_fn(&IsSenderKnown));
    if (!run || unknown.empty()) return told.Resolve();
    run->HandOver(unknown, take).Then(Forever(), [told] { told.Resolve(); });
  };
  LoadTeamUsersFromFirebase::AwaitUsersData(ids).Then(Forever(), tell);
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
  if (const Ref<GlobalChatManager> manager = GlobalChatManager::Instance) {
    for (const Document& sender : snapshot.modified) manager->KeepOnly(sender.Id(), sender.GetFields());
    for (const Document& sender : snapshot.removed) manager->KeepOnly(sender.Id(), {});
  }
  HandOver(snapshot.added, &GlobalChatManager::GlobalChatDataAdded, handedOver);
  HandOver(snapshot.modified, &GlobalChatManager::GlobalChatDataModified, handedOver);
  return AllOf(handedOver);
}

void GlobalChatListener::RemoveGlobalChatListeners() {
  if (auto* const run = globalChatListener.IfMade()) run->reset();
}
