#pragma once

#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/teams/TeamMembership.h"
#include "tests/driver/EventPlay.h"
#include "tools/driver/GameSteps.h"

// Steps into an event for teams. The player is number 57, among the invented players and teams of the fake cloud.
namespace TeamEventPlay {

// An invented team with 24 members. It has 173 points in the team tournament and 276 in the team treasure.
inline constexpr char kTeam[] = "80000001";

// Goes to the main screen and closes all popups. Loads no players or teams, unless the game does that by itself.
inline void ComeHome(Game& game, const std::string& eventName, DateTime utc) {
  EventPlay::Arrive(game, eventName, utc);
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  game.Advance(0.6);
}

// Signs in, loads players and teams, and joins the team unless `teamId` is empty.
inline void Arrive(Game& game, const std::string& eventName, DateTime utc, const std::string& teamId = kTeam) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 52);
  game.Prefs().Set("IsLoggedInWithGoogle", 1);
  game.Prefs().Set("Login_UserID", "57");
  game.Prefs().Set("UserUniqueIDForDataSave", "57");
  game.Prefs().Set("Login_UserName", "Poppy");
  ComeHome(game, eventName, utc);
  APIHandler::THIS->LoadAllUser({});
  game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
  game.Advance(1.1);
  if (teamId.empty()) return;
  TeamMembership::Move(teamId);
  game.Until("his team", [&] { return CurrentUser::User()->TeamID == teamId; });
  game.Advance(1);
}

}  // namespace TeamEventPlay
