#include "game/social/lives/LifeDocListener.h"

#include <charconv>
#include <set>
#include "engine/cloud/Document.h"
#include "engine/cloud/DocumentRef.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/lives/WaitingLives.h"

namespace {

// The maximum number of lives in memory. Other devices write them, so there may be any number. The rest is read once
// the player has accepted some.
constexpr size_t kMaxHeld = 100;

struct LivesFollower : Tracked {
  void Hear(const DocumentChanges& changes);

  Listening LifeDoc_Listener;
  bool IsMailsLoaded = false;
  std::string userId;
  std::set<int64_t> collected;
};
PerApp<LivesFollower> livesFollower;

std::optional<int64_t> SecondOf(const std::string& name) {
  int64_t second = 0;
  const char* const end = name.data() + name.size();
  const auto [stop, error] = std::from_chars(name.data(), end, second);
  return error == std::errc() && stop == end ? std::optional(second) : std::nullopt;
}

void LivesFollower::Hear(const DocumentChanges& changes) {
  const Document lives = changes.Single();
  std::erase_if(collected, [&](int64_t second) { return !lives.Has(Concat(second)); });
  if (!lives.IsFound()) return;
  if (!MyLoginManager::IsLoggedIn()) LifeDoc_Listener.Stop();
  for (const auto& [name, value] : lives.GetFields()) {
    if (LifeReqSendGetFunctionality::LivesData().size() >= kMaxHeld) break;
    const std::optional<int64_t> second = SecondOf(name);
    const std::string text = value.Text();
    if (second && !collected.contains(*second) && text.find(':') != std::string::npos)
      LifeReqSendGetFunctionality::LivesData().emplace(*second, text);
  }
  IsMailsLoaded = true;
  WaitingLives::Announce();
}

}  // namespace

void LifeDocListener::ListenLivesMails(const std::string& userId) {
  if (APIHandler::IsSwitchedOff() || !MyLoginManager::IsLoggedIn() || PlayerTexts::IsBlank(userId)) return;
  LivesFollower& follower = *livesFollower;
  if (follower.userId == userId && follower.IsMailsLoaded && follower.LifeDoc_Listener.IsActive()) return;
  follower.LifeDoc_Listener.Stop();
  follower.IsMailsLoaded = false;
  if (std::exchange(follower.userId, userId) != userId) follower.collected.clear();
  LifeReqSendGetFunctionality::InitializeLivesData();
  if (const DocumentRef place = FirebaseDocumentPaths::GetLBLifeUserData(userId))
    follower.LifeDoc_Listener = place.Listen(&follower, &LivesFollower::Hear);
}

bool LifeDocListener::IsMailsLoaded() { return livesFollower->IsMailsLoaded; }

void LifeDocListener::Forget(int64_t time) {
  livesFollower->collected.insert(time);
  LifeReqSendGetFunctionality::LivesData().erase(time);
}
