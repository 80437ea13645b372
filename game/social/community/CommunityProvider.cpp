/*
 * Passes calls from lower layers on to the social screens. Two of them go to TeamChatGenerator,
 * which may be absent, so both check for it first.
 */
#include "game/social/community/CommunityProvider.h"

#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/LBPopupManager.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/friends/sharing/InviteFriendsNativeShare.h"

void CommunityProvider::EditProfileOn(PopupManager& popups) {
  if (TeamChatGenerator::instance) return TeamChatGenerator::instance->EditProfileOn();
  // Outside the main scene there is no TeamChatGenerator. Open the editor directly, without loading players and teams
  // first.
  popups.Show(MyLoginManager::IsLoggedIn() ? "EditProfilePopup" : "OfflineEditProfilePopup");
}

void CommunityProvider::InviteFriendsThroughNativeShare() {
  InviteFriendsNativeShare::InviteFriendsThroughNativeShare();
}

// GetOrCreate spawns the team module if it is not there yet, so this call needs no earlier setup.
void CommunityProvider::OpenAboutProfilePopup(const std::shared_ptr<LBUserDetail>& user) {
  LBPopupManager::GetOrCreate().OpenAboutProfilePopup(user);
}

// Without a TeamChatGenerator the click has no effect.
void CommunityProvider::LeaderBoardCommonClick() {
  if (TeamChatGenerator::instance) TeamChatGenerator::instance->LeaderBoardCommonClick();
}
