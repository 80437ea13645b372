#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/CommunityPort.h"

// Leads the shell's buttons to the social screens.
class CommunityProvider final : public Tracked, public CommunityPort {
 public:
  CommunityProvider() { Provide(this); }

  void EditProfileOn(PopupManager& popups) override;
  void OpenAboutProfilePopup(const std::shared_ptr<LBUserDetail>& user) override;
  void InviteFriendsThroughNativeShare() override;
  void LeaderBoardCommonClick() override;
};
