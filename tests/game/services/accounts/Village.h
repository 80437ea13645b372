#pragma once

#include <gtest/gtest.h>

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/json/Json.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

// For tests with player 57, among the players and teams that a new database begins with.
namespace Village {

inline constexpr char kNeighbour[] = "90000001";
inline constexpr char kTeam[] = "80000001";

inline std::string PathOf(std::string_view id) { return Concat("FBLeaderBoardNew/LeaderBoard/LBData/", id); }

inline Player SignedIn() {
  return Player()
      .Level(3)
      .With("IsLoggedInWithGoogle", 1)
      .With("Login_UserID", "57")
      .With("UserUniqueIDForDataSave", "57");
}

// Returns a client that may write every document.
inline DocumentClient& Operator() { return CloudServices::Current().OtherClient(std::nullopt); }

// Writes a player's public record with these changes, as the player's own device would do it.
inline void Write(Game& game, const std::string& id, const Fields& changes) {
  Fields fields = LBUserDetail(id, "Annabel", "", false, "Peru", 20, 1, "", 3, 0, 0, 0, true).ToDictionary();
  for (const auto& [key, value] : changes) fields[key] = value;
  Operator().At(PathOf(id)).Set(fields);
  game.Step(4);
}

// Runs the test with the cloud started, either on the main screen or in an empty scene for popups.
inline void Enter(const DataFolder& data, const std::function<void(Game&)>& body, bool atHome = false) {
  Play({.data = data, .open = atHome ? "" : "PopupStage"}, [&](Game& game) {
    if (atHome) LevelRoad::GoHome(game);
    game.Step();
    FirebaseInit::InitFirebase();
    game.Until("the cloud", FirebaseInit::IsInitSuccess);
    Documents::SetUser("57");
    game.Advance(1);
    body(game);
  });
}

// Returns what `call` passes to its callback. Expects that it calls back exactly once.
inline bool AnswerOf(Game& game, const std::function<void(Callback<bool>)>& call) {
  const auto answers = std::make_shared<std::vector<bool>>();
  call({Forever(), [answers](bool answer) { answers->push_back(answer); }});
  game.Until("an answer", [&] { return !answers->empty(); });
  game.Advance(1.1);
  EXPECT_EQ(answers->size(), 1u);
  return answers->front();
}

inline bool LoadRecord(Game& game) { return AnswerOf(game, UserManager::CreateOrUpdateCurrentUserDetails); }

inline bool LoadAll(Game& game) {
  return AnswerOf(game, [](Callback<bool> done) { APIHandler::THIS->LoadAllUser(done); });
}

}  // namespace Village
