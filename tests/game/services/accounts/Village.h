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

// Player 57 among the seeded players and teams.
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

// Whom no rule binds.
inline DocumentClient& Operator() { return CloudServices::Current().OtherClient(std::nullopt); }

// As that player's own device would have written it in time.
inline void Write(Game& game, const std::string& id, const Fields& changes) {
  Fields fields = LBUserDetail(id, "Annabel", "", false, "Peru", 20, 1, "", 3, 0, 0, 0, true).ToDictionary();
  for (const auto& [key, value] : changes) fields[key] = value;
  Operator().At(PathOf(id)).Set(fields);
  game.Step(4);
}

// With the cloud started, on the popups' empty stage or at home.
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

// What the call answers, which it must do exactly once.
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
