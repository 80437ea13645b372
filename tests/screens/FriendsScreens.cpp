/*
 * Builds a small world of players, a team and friendships in memory, and shows the friends screens
 * on top of it. MeetFriends fills the user and team stores first, then the friends manager, and
 * each screen changes a detail before it opens a board, popup or chat. The two screens made by
 * WithoutPlayers skip that world and run offline.
 */
#include "engine/device/System.h"
#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "game/ports/FriendsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/services/accounts/teams/CurrentTeam.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/friends/data/GameFriendsManager.h"
#include "game/social/friends/requests/PlaymateFriendsNotificationPopUp.h"
#include "game/social/friends/teams/TeammateInvitePopUp.h"
#include "tools/driver/Screens.h"

namespace {

// Signs in as Poppy, who is player 0. Players 1 to 4 are her friends, player 5 has sent her a request, and the game can
// suggest the others to her.
void MeetFriends(Game& game, bool hasFriends = true) {
  constexpr int kPlayers = 120;
  const std::vector<std::string> names = {"Poppy", "Granny Rose", "Marcus", "Mei 🍰", "Old Tom", "Samira", "Biscuit"};
  const std::vector<std::string> slogans = {"Tea is at five.", "One more level!", "Cake first"};
  game.Open("PopupStage");
  game.Step();
  MyLoginManager::SetIsLoggedInWithGoolge(1);
  AllUsers::isUsersLoaded() = AllTeams::isTeamsLoaded() = true;
  // The fields follow from the index, so each run gives the same players. Player 8, for example,
  // gets name 8 % 7 = 1 (Granny Rose), slogan 8 % 3 = 2 (Cake first) and the number 148 - 8 = 140.
  // That number falls to 29 for player 119, so it stays positive; more than 148 players would take
  // it to zero and below.
  for (int i = 0; i < kPlayers; ++i) {
    const auto user = std::make_shared<LBUserDetail>(Concat(i), names[i % names.size()], "", false, "Peru", 148 - i, 1,
                                                     i == 0 ? "1" : "", 1 + i % 20, i % 12, 0, 0, true);
    user->Slogan = slogans[i % slogans.size()];
    user->Gender = i % 2 ? "Female" : "Male";
    // Only player 2 has both marks, so one list shows rows with and without them.
    user->IsVIP = user->IsPurchasedCookPass = i == 2;
    user->FBUserID = Concat("9", i);
    // Players 1 and 3 were active just now by the game's clock. The other players keep the time
    // that the constructor gave them.
    if (i == 1 || i == 3) user->LastUpdateTime = Clock::Utc().Unix();
    AllUsers::AddOrUpdateUserToAllUser(user);
  }
  // Player 0 is looked up in the store, so this must come after the loop that fills it.
  CurrentUser::SetUser(AllUsers::GetUserDetail("0"));
  // The team has one member, who is also its leader: player 0. The ID "1" is given twice, as a
  // field and as the last argument, and the two must agree.
  const auto team = std::make_shared<TeamDetail>(
      Fields{{"TeamID", "1"}, {"TeamName", "Jam Tarts"}, {"Leader", "0"}, {"Member", 1}, {"TeamUserIDs", "0"}}, "1");
  AllTeams::AddOrUpdateTeamToAllTeam(team);
  CurrentTeam::UpdateTeamWithGivenTeamDetails(team);

  GameFriendsManager& friends = *GameFriendsManager::Instance;
  friends.isInitialized = true;
  // The manager already counts as initialized here, so a player without friends has an empty list
  // and not one that is still loading.
  if (!hasFriends) return;
  // The first list holds the request from player 5 to player 0. The second maps each friend to the
  // ID of a friendship, so player 1 belongs to friendship "a", which is filled in below.
  friends.SetUserGameFriendsData(
      Json::Write(UserGameFriendsData{{{"5", "0"}}, {{"1", "a"}, {"2", "b"}, {"3", "c"}, {"4", "d"}}}));
  GameFriendshipData friendship;
  friendship.friendshipUniqueID = "a";
  friendship.friendIds = {"1", "0"};
  friendship.gameFriendChatDatas = {
      {"1", 1, 2, "Hello, dear! 👋🏽 Have you seen the new parlour? 👨‍👩‍👧 ❤️"},
      {"0", 2, 4, "3"},
      {"0", 3, 13, "1"},
      {"1", 4, 3, "0/1/"}};
  friends.SetUserGameFriendShipData(Json::Write(friendship));
}

void OpenFriendsBoard(Game& game) {
  game.Get<PopupManager>()->Show("LeaderBoardPopup");
  game.Advance(0.5);
  game.Tap("friendsTab");
}

// Places a prefab straight on the popup canvas without PopupManager::Show. The step lets the new
// object run once before the caller uses its Instance.
void SpawnOnStage(Game& game, std::string_view name) {
  GameObject::Spawn(name, game.Get<PopupManager>()->DefaultCanvas());
  game.Step();
}

// Players load only at home. Elsewhere the game would report an error, but offline it waits.
std::function<void(Game&)> WithoutPlayers(const char* popup) {
  // The lambda keeps the bare pointer and runs later, so the text must outlive the registration.
  // String literals do.
  return [popup](Game& game) {
    game.SetOnline(false);
    game.Open(popup);
  };
}

}  // namespace

SCREEN("FriendsRequestPopupController", WithoutPlayers("FriendsRequestPopupController"));
SCREEN("FriendsInviteToTeamPopUpController", WithoutPlayers("FriendsInviteToTeamPopUpController"));
SCREEN("Friends/playmates", [](Game& game) {
  MeetFriends(game);
  OpenFriendsBoard(game);
});
SCREEN("Friends/nobody", [](Game& game) {
  MeetFriends(game, false);
  OpenFriendsBoard(game);
});
SCREEN("Friends/guest", [](Game& game) {
  MeetFriends(game, false);
  // MeetFriends signs the player in, so the sign-in is taken back after it and before the board
  // opens.
  MyLoginManager::SetIsLoggedInWithGoolge(0);
  OpenFriendsBoard(game);
});
SCREEN("Friends/connect", [](Game& game) {
  MeetFriends(game);
  // The flag is on only while the board opens, and is cleared before the social tab is tapped.
  System::SetDevelopmentBuild(true);
  OpenFriendsBoard(game);
  System::SetDevelopmentBuild(false);
  game.Tap("socialTab");
});
SCREEN("Friends/social", [](Game& game) {
  MeetFriends(game);
  MyLoginManager::SetIsLoggedInWithFacebook(1);
  // MeetFriends forms these IDs from "9" and the player's index, so they stand for players 1, 2
  // and 6. The first two are already friends in the game, and player 6 is not.
  facebookLoginScript::Instance->fbFriendsDataList.data = {{.id = "91"}, {.id = "92"}, {.id = "96"}};
  OpenFriendsBoard(game);
});
SCREEN("Friends/notice", [](Game& game) {
  MeetFriends(game);
  SpawnOnStage(game, "friends/request-notice");
  // The same pair as the request that MeetFriends stores, from player 5 to player 0.
  PlaymateFriendsNotificationPopUp::Instance->OnShowPopUp({"5", "0"});
});
SCREEN("Friends/teammates", [](Game& game) {
  MeetFriends(game);
  SpawnOnStage(game, "friends/teammate-invite");
  TeammateInvitePopUp::Instance->OnShowPopUp();
});
SCREEN("Friends/chat", [](Game& game) {
  MeetFriends(game);
  // The chat is asked for through a port, so nothing here has waited for the popup manager yet.
  game.Until("popups can open", [] { return bool(PopupManager::Instance); });
  FriendsPort::Get().ShowChat("1");
});
SCREEN("Friends/find", [](Game& game) {
  MeetFriends(game);
  game.Get<PopupManager>()->Show("FriendsRequestPopupController");
});
SCREEN("Friends/invite-to-team-nobody", [](Game& game) {
  MeetFriends(game, false);
  game.Get<PopupManager>()->Show("FriendsInviteToTeamPopUpController");
});
SCREEN("Friends/invite-to-team", [](Game& game) {
  MeetFriends(game);
  game.Get<PopupManager>()->Show("FriendsInviteToTeamPopUpController");
});
