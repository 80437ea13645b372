#include "game/social/lives/WaitingLives.h"

#include <set>

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Terms.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/globalchat/GlobalChatData.h"
#include "game/social/globalchat/GlobalChatManager.h"
#include "game/social/lives/AcceptedLives.h"
#include "game/social/lives/LifeDocListener.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/lives/LifeSendGetManager.h"

REGISTER(WaitingLives);

namespace {

// The maximum number of lives in the mailbox. Other devices write them, so there may be any number.
constexpr size_t kMaxShown = 100;

// Accepted lives that were still stored where they came from, so `Announce` has removed them there once more. It does
// this only once for each life until the game is restarted. Otherwise it would go on forever while the database fails.
PerApp<std::set<LifeKey>> takenAgain;

std::vector<WaitingLife> LivesAtSources() {
  using enum HeartHelpSourceChat;
  std::vector<WaitingLife> lives;
  for (const auto& [time, text] : LifeReqSendGetFunctionality::LivesData()) {
    const std::vector<std::string> pieces = Strings::Split(text, ':');
    if (pieces.size() >= 2) lives.push_back({{TEAM_CHAT, pieces[0], time}, pieces[1]});
  }
  if (GameFriendsManager::Instance && GameFriendsManager::Instance->isInitialized) {
    for (const GameFriendChatData& help : GameFriendsManager::Instance->heartHelpsChats)
      lives.push_back({{PLAYMATE_PRIVATE_CHAT, help.chatUserID, help.chatTime}, Terms::Get("PlayMate")});
  }
  if (GlobalChatManager::Instance && GlobalChatManager::Instance->isInitialized) {
    for (const GlobalChatData& help : GlobalChatManager::Instance->heartHelpsChats) {
      if (help.chatMessage != CurrentUser::User()->ID) continue;
      lives.push_back({{GLOBAL_CHAT, help.chatUserID, help.chatTime}, Terms::Get("Global Friend")});
    }
  }
  if (lives.size() > kMaxShown) lives.resize(kMaxShown);
  return lives;
}

}  // namespace

std::vector<WaitingLife> WaitingLives::All() {
  if (!AcceptedLives::IsKnown()) return {};
  std::vector<WaitingLife> lives = LivesAtSources();
  std::erase_if(lives, [](const WaitingLife& life) { return AcceptedLives::Has(life.key); });
  return lives;
}

void WaitingLives::RemoveFromSource(const LifeKey& life) {
  switch (life.source) {
    case HeartHelpSourceChat::TEAM_CHAT:
      LifeDocListener::Forget(life.time);
      return LifeReqSendGetFunctionality::RemoveLifeRequest(SPrefs::GetString(DBKeys::Login_UserID), life.time);
    case HeartHelpSourceChat::PLAYMATE_PRIVATE_CHAT:
      return GameFriendsManager::Instance->OnDeleteHeartHelpRequest(life.sender, life.time);
    case HeartHelpSourceChat::GLOBAL_CHAT:
      return GlobalChatManager::Instance->OnDeleteHeartHelpRequest(life.sender, life.time);
  }
}

void WaitingLives::Announce() {
  for (const WaitingLife& life : LivesAtSources()) {
    if (AcceptedLives::Has(life.key) && takenAgain->insert(life.key).second) RemoveFromSource(life.key);
  }
  // It isn't known yet which lives the player has accepted on other devices. Keeps the stored number until then.
  if (!AcceptedLives::IsKnown()) return;
  if (LifeSendGetManager::THIS) return LifeSendGetManager::THIS->AddWaitingLives();
  if (TeamChatGenerator::instance && LBPopupManager::THIS)
    TeamChatGenerator::instance->SetInboxLivesCount(int(All().size()));
}

void WaitingLives::Follow() {
  LifeDocListener::ListenLivesMails(SPrefs::GetString(DBKeys::Login_UserID));
  AcceptedLives::Follow({Forever(), &WaitingLives::Announce});
}

void WaitingLives::OnStart() {
  FirebaseInit::AddFirebaseInitAction(this, &WaitingLives::Follow);
  // Many messages can arrive in the same frame. Calls Announce only once for all of them.
  const auto announceSoon = [this] {
    Tween::KillAll(this);
    Tween::After(this, 0, &WaitingLives::Announce);
  };
  GlobalChatManager::onGlobalChatDataAdded.Add(this, announceSoon);
  GameFriendsManager::onGameFriendshipDataChanged.Add(this, announceSoon);
  GameFriendsManager::onGameFriendsManagerInitialized.Add(this, announceSoon);
  // While the player was in a level, lives may have arrived, or another device may have accepted them.
  Announce();
}
