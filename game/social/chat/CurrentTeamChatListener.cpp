#include "game/social/chat/CurrentTeamChatListener.h"

#include <set>

#include "engine/objects/PerApp.h"
#include "engine/run/App.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/LoadTeamUsersFromFirebase.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/chat/CurrentTeam_ChatManager.h"

namespace CurrentTeamChatListener {
namespace {

// If a sender has more messages than this, the oldest texts and stickers are skipped. Other devices write the messages,
// and too many would keep the chat from opening.
constexpr size_t kMaxMessagesPerSender = 500;

// Exists from StartListener to StopListner. Answers that arrive later are ignored.
class FollowedChat : public Tracked {
 public:
  FollowedChat(std::string teamId, Hearer hearer) : teamId(std::move(teamId)), hearer(std::move(hearer)) {}

  void Hear(const DocumentChanges& heard) {
    if (App::Current()->IsQuitRequested()) return StopListner();
    hasHeard = true;
    for (const Document& member : heard.removed) untold[member.Id()] = {};
    for (const Document& member : heard.added) untold[member.Id()] = member.GetFields();
    for (const Document& member : heard.modified) untold[member.Id()] = member.GetFields();
    FetchSenders();
    Tell();
  }

  bool hasHeard = false;

 private:
  using Changes = std::vector<std::pair<MessagePtr, Change>>;

  // Reads the records of all unknown senders at once. More than a hundred former members may have written in this chat.
  void FetchSenders() {
    std::vector<std::string> unknown;
    for (const auto& [sender, fields] : untold) {
      if (!fields.empty() && !AllUsers::GetUserDetail(sender) && asked.insert(sender).second) unknown.push_back(sender);
    }
    if (unknown.empty()) return;
    LoadTeamUsersFromFirebase::AwaitUsersData(unknown).Then(this, [this, unknown] {
      for (const std::string& sender : unknown) asked.erase(sender);
      Tell();
    });
  }

  void Tell() {
    Changes changes;
    std::erase_if(untold, [&](const auto& member) { return Compare(member.first, member.second, changes); });
    // Sort the messages, so that CurrentTeam_ChatManager can add each one at the end of its list. Otherwise a chat with
    // thousands of messages would load slowly.
    std::ranges::stable_sort(changes, {}, [](const auto& change) { return change.first->Messagetime; });
    const Ref<FollowedChat> alive(this);
    const Hearer tell = hearer;
    const std::string team = teamId;
    for (const auto& [message, change] : changes) {
      if (alive) tell(message, change, team);
    }
    CurrentTeam_ChatManager::RaiseOnTeamsPanelChatModified();
  }

  // Compares a sender's document with the messages that were reported before, and adds the differences to `changes`.
  // Returns false if the sender's record must be read first.
  bool Compare(const std::string& senderId, const Fields& fields, Changes& changes) {
    const UserPtr sender = AllUsers::GetUserDetail(senderId);
    if (!sender && !fields.empty()) return false;
    auto& held = ChatHistroyDict[senderId];
    auto gone = std::exchange(held, {});
    size_t tooMany = fields.size() - std::min(fields.size(), kMaxMessagesPerSender);
    for (const auto& [name, value] : fields) {
      const std::optional<StoredMessage> stored = StoredMessage::Read(name, value);
      if (!stored || held.contains(stored->time)) continue;
      // Skip the sender's oldest texts and stickers. Requests, gifts and notices always stay.
      if (tooMany > 0 && (stored->kind == MessageType::ChatType || stored->kind == MessageType::EmojiType)) {
        --tooMany;
        continue;
      }
      const auto before = gone.find(stored->time);
      if (before == gone.end() || before->second->Kind() != stored->kind) {
        changes.emplace_back(held[stored->time] = ToRecord(*stored, teamId, *sender), Change::Added);
        continue;
      }
      const MessagePtr record = held[stored->time] = before->second;
      gone.erase(before);
      if (std::exchange(record->Message, stored->text) != stored->text) changes.emplace_back(record, Change::Changed);
    }
    for (const auto& [time, record] : gone) changes.emplace_back(record, Change::Removed);
    return true;
  }

  std::string teamId;
  Hearer hearer;
  // The messages that were reported, by sender and second.
  std::map<std::string, std::map<int64_t, MessagePtr>> ChatHistroyDict;
  // The newest content of the documents that still have to be compared, by sender.
  std::map<std::string, Fields> untold;
  std::set<std::string> asked;
};

PerApp<std::unique_ptr<FollowedChat>> chatlistener;

}  // namespace

void StartListener(const std::string& teamID, Hearer callback) {
  if (APIHandler::IsSwitchedOff() || !InternetChecker::IsConnectedtoInternet() || !MyLoginManager::IsLoggedIn()) return;
  StopListner();
  const CollectionRef chat = FirebaseDocumentPaths::GetLBTeamChatHistory(teamID);
  if (!chat) return;
  *chatlistener = std::make_unique<FollowedChat>(teamID, std::move(callback));
  chat.Listen(chatlistener->get(), &FollowedChat::Hear);
}

void StopListner() { chatlistener->reset(); }

bool IsTeamChatListnerActive() { return *chatlistener != nullptr; }

bool HasHeard() { return IsTeamChatListnerActive() && (*chatlistener)->hasHeard; }

}  // namespace CurrentTeamChatListener
