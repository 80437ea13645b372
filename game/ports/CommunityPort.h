#pragma once

#include "game/ports/Port.h"

class PopupManager;
struct LBUserDetail;

// Teams, friends, inbox and news.
class CommunityPort : public Port<CommunityPort> {
 public:
  // Opens the profile editor; the offline one for a player who is not signed in.
  virtual void EditProfileOn(PopupManager& /*popups*/) {}
  // Nobody, or a guest, stands for the player himself.
  virtual void OpenAboutProfilePopup(const std::shared_ptr<LBUserDetail>& /*user*/) {}
  virtual void InviteFriendsThroughNativeShare() {}
  // Opens the community popup, or says that there is no network.
  virtual void LeaderBoardCommonClick() {}
};
