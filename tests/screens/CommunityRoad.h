#pragma once

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/objects/Strings.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/CommunityTabController.h"
#include "game/social/community/TeamChatGenerator.h"
#include "tools/driver/Game.h"
#include "tools/driver/GameSteps.h"

// Steps that lead to the community's screens.
namespace CommunityRoad {

inline void ComeHome(Game& game, int level, bool signedIn) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", level);
  if (signedIn) {
    game.Prefs().Set("IsLoggedInWithGoogle", 1);
    game.Prefs().Set("Login_UserID", "1");
    game.Prefs().Set("UserUniqueIDForDataSave", "1");
    game.Prefs().Set("Login_UserName", "Poppy");
  }
  GameSteps::GoHome(game);
  APIHandler::THIS->LoadAllUser({});
  game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
  game.Advance(1);
  while (!GameSteps::OpenPopups().empty()) {
    game.Get<PopupManager>()->HideActivePopup();
    game.Advance(1);
  }
}

// Puts the player into the first team by changing only the player's record. The team's own list of members stays as it
// is.
inline void JoinFirstTeam() {
  const auto user = CurrentUser::User();
  user->TeamID = "80000001";
  CloudServices::Current()
      .OtherClient(std::nullopt)
      .At(Concat("FBLeaderBoardNew/LeaderBoard/LBData/", user->ID))
      .Merge({{LBUserDetail::TeamID_Path, user->TeamID}});
}

inline void OpenAt(Game& game, int tab) {
  TeamChatGenerator::instance->LeaderBoardCommonClick();
  game.UntilPopup("CommunityPopupCotroller");
  game.Step();
  CommunityTabController::instance->SideTabClick(tab);
}

}  // namespace CommunityRoad
