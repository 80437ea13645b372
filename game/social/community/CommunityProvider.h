#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/CommunityPort.h"

// Opens the social screens for lower layers, which cannot include this folder.
class CommunityProvider final : public Tracked, public CommunityPort {
 public:
  CommunityProvider() { Provide(this); }

  void EditProfileOn(PopupManager& popups) override;
  void OpenAboutProfilePopup(const std::shared_ptr<LBUserDetail>& user) override;
  void InviteFriendsThroughNativeShare() override;
  void LeaderBoardCommonClick() override;
};
