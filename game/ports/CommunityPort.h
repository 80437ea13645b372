#pragma once

#include "game/ports/Port.h"

class PopupManager;

// Teams, friends, inbox and news.
class CommunityPort : public Port<CommunityPort> {
 public:
  // Opens the profile editor; the offline one for a player who is not signed in.
  virtual void EditProfileOn(PopupManager& /*popups*/) {}
  virtual void InviteFriendsThroughNativeShare() {}
  // Opens the leaderboard, or says that there is no network.
  virtual void LeaderBoardCommonClick() {}
};
