#include "game/social/teams/TeamRequests.h"

#include <algorithm>
#include <map>
#include <vector>

#include "engine/cloud/Documents.h"
#include "engine/json/Json.h"
#include "engine/objects/PerApp.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/social/chat/MessageTypesClass.h"
#include "game/social/chat/rows/ChatWording.h"
#include "game/social/community/TeamsProvider.h"
#include "game/social/teams/AboutJoinTeamPopup.h"
#include "game/social/teams/TeamViews.h"

namespace {

// The store's key for the list of open requests, each as "<player>/<team>".
constexpr char kOpenKey[] = "TeamRequests";

using Requests = std::vector<std::string>;

struct Followed : Tracked {
  std::map<std::string, Listening> requests;
};

PerApp<Followed> followed;

std::string PlayerId() { return SPrefs::GetString(DBKeys::Login_UserID); }

std::string RequestTo(const std::string& teamId) { return Concat(PlayerId(), "/", teamId); }

Requests Open() { return Json::Read<Requests>(SPrefs::GetString(kOpenKey)).value_or(Requests()); }

void Store(const Requests& open) {
  open.empty() ? SPrefs::DeleteKey(kOpenKey) : SPrefs::SetString(kOpenKey, Json::Write(open));
}

bool HoldsRequest(const Document& said) {
  return std::ranges::any_of(said.GetFields(), [](const auto& field) {
    const std::optional<StoredMessage> message = StoredMessage::Read(field.first, field.second);
    return message && message->kind == MessageType::RequestToJoinTeamType;
  });
}

// Tells the player that the team has declined. Says nothing to a player who is in a team by now, or if the team no
// longer exists or has become public.
void TellUnlessTaken(const std::string& playerId, const std::string& teamId) {
  FirebaseDocumentPaths::GetLBUserData(playerId).Await().Then(Forever(), [teamId](const Document& player) {
    if (!player.IsFound() || !player[LBUserDetail::TeamID_Path].Text().empty()) return;
    FirebaseDocumentPaths::GetLBTeamData(teamId).Await().Then(Forever(), [teamId](const Document& read) {
      const TeamDetail team(read.GetFields(), teamId);
      if (!read.IsFound() || team.TeamType != TeamViews::kPrivate) return;
      TeamsProvider::SayAtHome(ChatWording::Refusal(team));
      // The team's popup may be open, and still show the request.
      if (AboutJoinTeamPopup::THIS) AboutJoinTeamPopup::THIS->OnMyTeamUpdate(std::make_shared<TeamDetail>(team));
    });
  });
}

void Hear(const std::string& request, const Document& said) {
  Requests open = Open();
  // Do nothing if the request is still open. Also do nothing if the store doesn't have the request, because another
  // player now uses this device.
  if (HoldsRequest(said) || std::erase(open, request) == 0) return;
  Store(open);
  followed->requests[request].Stop();
  const size_t slash = request.find('/');
  TellUnlessTaken(request.substr(0, slash), request.substr(slash + 1));
}

}  // namespace

void TeamRequests::Note(const std::string& teamId) {
  Requests open = Open();
  if (std::ranges::count(open, RequestTo(teamId)) == 0) open.push_back(RequestTo(teamId));
  Store(open);
  Follow();
}

void TeamRequests::Follow() {
  if (!MyLoginManager::IsLoggedIn()) return;
  for (const std::string& request : Open()) {
    if (!request.starts_with(RequestTo("")) || followed->requests[request].IsActive()) continue;
    followed->requests[request] =
        FirebaseDocumentPaths::GetChatUserDoc(request.substr(RequestTo("").size()), PlayerId())
            .Listen(&*followed, [request](const DocumentChanges& heard) { Hear(request, heard.Single()); });
  }
}
