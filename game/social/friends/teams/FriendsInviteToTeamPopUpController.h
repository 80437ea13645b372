#pragma once

#include "game/social/friends/requests/PlayerListPopup.h"

// Lists the friends who aren't in the player's team, each with a button that invites them.
class FriendsInviteToTeamPopUpController final : public PlayerListPopup {
 public:
  static void Describe(Description<FriendsInviteToTeamPopUpController>& type);
  static std::vector<std::string> GetCurrentExistedAddedUsers();
  static bool IsSubStringExist(std::string_view fullName, std::string_view substr);

  void FindClick() { FindClickSubString(); }
  void UpdateUsers() override;
  void ResetUsers() override;

  void OnEnabled() override;

 private:
  void FindClickSubString();
};
