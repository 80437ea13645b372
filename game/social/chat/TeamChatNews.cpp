#include "game/social/chat/TeamChatNews.h"

#include <map>
#include <vector>

#include "engine/cloud/Documents.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/social/chat/ChatHandler.h"
#include "game/social/chat/MessageTypesClass.h"

namespace TeamChatNews {
namespace {

// Holds "<team>:<second of the last message that the player has seen>". All devices of the player share this value.
constexpr const char* kSeenKey = ProgressDocuments::SeenTeamChatKey;

struct Followed : Tracked {
  std::string teamId;
  Listening listening;
  std::map<std::string, std::vector<StoredMessage>> messages;
  bool isOpen = false;
  // Whether the player leads a private team, and so answers requests to join it.
  bool answersRequests = false;
};

PerApp<Followed> followed;

std::string SeenPrefix() { return followed->teamId + ":"; }

std::optional<int64_t> LastSeen() {
  const std::string seen = SPrefs::GetString(kSeenKey);
  if (!seen.starts_with(SeenPrefix())) return std::nullopt;
  return KovrinExtensionsMethods::TryParseLong(seen.substr(SeenPrefix().size()));
}

void MarkSeen() {
  int64_t newest = LastSeen().value_or(0);
  for (const auto& [sender, said] : followed->messages) {
    for (const StoredMessage& message : said) newest = std::max(newest, message.time);
  }
  SPrefs::SetString(kSeenKey, Concat(SeenPrefix(), newest));
}

// Whether an unseen message counts for the badge. Messages of the player don't count, nor do notices about members who
// join or leave. A promotion or demotion only counts for the member whom it is about. That notice is stored in this
// member's own document.
bool IsNews(const StoredMessage& message, bool isOwn) {
  switch (message.kind) {
    case MessageType::PromoteType:
    case MessageType::DemoteType: return isOwn;
    case MessageType::ChatType:
    case MessageType::EmojiType:
    case MessageType::CookPassType: return !isOwn;
    case MessageType::RequestingHeartType:
      return !isOwn && !ChatHandler::GetHeartCountFromStringFormat(message.text).IsFull();
    case MessageType::RequestToJoinTeamType: return !isOwn && followed->answersRequests;
    default: return false;
  }
}

void Take(const Document& member) {
  std::vector<StoredMessage>& said = followed->messages[member.Id()];
  said.clear();
  for (const auto& [name, value] : member.GetFields()) {
    if (std::optional<StoredMessage> message = StoredMessage::Read(name, value)) said.push_back(std::move(*message));
  }
}

void Hear(const DocumentChanges& heard) {
  for (const Document& member : heard.removed) followed->messages.erase(member.Id());
  for (const Document& member : heard.added) Take(member);
  for (const Document& member : heard.modified) Take(member);
  // If the player is new in the team, or new on this device, all present messages count as seen.
  if (followed->isOpen || !LastSeen()) MarkSeen();
  OnChanged.Raise();
}

}  // namespace

void Follow(const std::string& teamId) {
  // The team may be loaded only after its chat, and its leader can change.
  const bool answersRequests = CurrentTeam::I_Am_TeamLeader() && CurrentTeam::Team()->TeamType == "Private";
  if (std::exchange(followed->answersRequests, answersRequests) != answersRequests) OnChanged.Raise();
  // Another player of the same team may have signed in on this device. LastSeen is then empty, and the chat must be
  // read again.
  if (teamId == followed->teamId && (teamId.empty() || LastSeen())) return;
  followed->listening.Stop();
  followed->messages.clear();
  followed->teamId.clear();
  const CollectionRef chat = teamId.empty() ? CollectionRef() : FirebaseDocumentPaths::GetLBTeamChatHistory(teamId);
  if (chat) {
    followed->teamId = teamId;
    followed->listening = chat.Listen(&*followed, Hear);
  }
  OnChanged.Raise();
}

int Count() {
  const std::string playerId = SPrefs::GetString(DBKeys::Login_UserID);
  const std::optional<int64_t> seen = LastSeen();
  if (followed->isOpen || !seen) return 0;
  int count = 0;
  for (const auto& [sender, said] : followed->messages) {
    count += int(std::ranges::count_if(said, [&, isOwn = sender == playerId](const StoredMessage& message) {
      return message.time > *seen && IsNews(message, isOwn);
    }));
  }
  return count;
}

void SetChatOpen(bool isOpen) {
  followed->isOpen = isOpen;
  if (!followed->teamId.empty() && LastSeen()) MarkSeen();
  OnChanged.Raise();
}

}  // namespace TeamChatNews
