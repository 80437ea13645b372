#include "game/social/lives/WaitingLives.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/time/Tween.h"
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
#include "game/social/lives/LifeDocListener.h"
#include "game/social/lives/LifeReqSendGetFunctionality.h"
#include "game/social/lives/LifeSendGetManager.h"

REGISTER(WaitingLives);

std::vector<WaitingLife> WaitingLives::All() {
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
  return lives;
}

void WaitingLives::Announce() {
  if (LifeSendGetManager::THIS) return LifeSendGetManager::THIS->AddWaitingLives();
  if (TeamChatGenerator::instance && LBPopupManager::THIS)
    TeamChatGenerator::instance->SetInboxLivesCount(int(All().size()));
}

void WaitingLives::OnStart() {
  FirebaseInit::AddFirebaseInitAction(
      this, [] { LifeDocListener::ListenLivesMails(SPrefs::GetString(DBKeys::Login_UserID)); });
  // The sources sort a message into their lists after they have told of it.
  const auto announceSoon = [this] {
    Tween::KillAll(this);
    Tween::After(this, 0, &WaitingLives::Announce);
  };
  GlobalChatManager::onGlobalChatDataAdded.Add(this, announceSoon);
  GameFriendsManager::onGameFriendshipDataChanged.Add(this, announceSoon);
  GameFriendsManager::onGameFriendsManagerInitialized.Add(this, announceSoon);
  // Some may have come during a level.
  if (!All().empty()) Announce();
}
