/*
 * Opens the profile popup for a new player or for one with a long record. The user, five other
 * players and a team are all made here and put into the shared lists before the popup opens, so it
 * has its data without a server.
 */
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/NewAboutProfilePopup.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/shell/popups/PopupManager.h"
#include "tools/driver/Screens.h"

namespace {

NewAboutProfilePopup& OpenProfile(Game& game, bool hasPlayedLong) {
  game.Open("PopupStage");
  game.Step();
  MyLoginManager::SetIsLoggedInWithGoolge(1);
  // Marks both lists as loaded, because the code below fills them by hand.
  AllUsers::isUsersLoaded() = AllTeams::isTeamsLoaded() = true;
  const auto user = std::make_shared<LBUserDetail>("57", "Poppy", "", false, "Ireland", 3, 1, "", 1, 0, 0, 0, true);
  // Replaces the contents and keeps the same shared object, which later becomes the current user
  // and is passed to the popup.
  if (hasPlayedLong) {
    *user = {"10482291", "Poppy", "", false, "Ireland", 150, 7, "1", 1, 0, 312, 268, true};
    user->IsPurchasedCookPass = true;
    user->Gender = "Female";
    user->ZodiacSigns = user->SetCompleted = 5;
    user->CardFound = 58;
    user->MaxWinStreak = 17;
    user->ViewedUsers = "2,5,9,14,18";
  }
  // These numbers serve as the players' IDs and must match ViewedUsers above, or the veteran's
  // list would name players who aren't there.
  for (const int face : {2, 5, 9, 14, 18}) {
    AllUsers::AddOrUpdateUserToAllUser(
        std::make_shared<LBUserDetail>(Concat(face), "", "", false, "", 1, 1, "", face, face, 0, 0, true));
  }
  const Fields team = {{"TeamID", "1"}, {"TeamName", "Jam Tarts"}, {"TeamDESC", "Help and have fun!"},
                       {"Member", 1},   {"TeamUserIDs", user->ID}, {"TeamIcon", 12}};
  AllTeams::AddOrUpdateTeamToAllTeam(std::make_shared<TeamDetail>(team, "1"));
  CurrentUser::SetUser(user);
  NewAboutProfilePopup& popup = *game.Get<PopupManager>()->Show<NewAboutProfilePopup>();
  popup.OpenPopup(user);
  return popup;
}

}  // namespace

SCREEN("NewAboutProfilePopup/beginner", [](Game& game) { OpenProfile(game, false); });
SCREEN("NewAboutProfilePopup/veteran", [](Game& game) { OpenProfile(game, true); });
