#pragma once

#include "game/ports/Port.h"

class PopupManager;
struct LBUserDetail;

// Opens the screens for profiles, invitations and the community.
class CommunityPort : public Port<CommunityPort> {
 public:
  // Opens the profile editor. Players who are not signed in get an editor of their own.
  virtual void EditProfileOn(PopupManager& /*popups*/) {}
  // Opens the profile of `user`. If `user` is null or has no account, opens the player's own profile.
  virtual void OpenAboutProfilePopup(const std::shared_ptr<LBUserDetail>& /*user*/) {}
  virtual void InviteFriendsThroughNativeShare() {}
  // Opens the community popup, or tells the player that there is no network.
  virtual void LeaderBoardCommonClick() {}
};
