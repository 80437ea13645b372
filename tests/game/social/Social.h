#pragma once

#include "engine/time/Clock.h"
#include "game/social/community/CommunityPopupCotroller.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/teams/CreateTeamPanel.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/game/services/accounts/Village.h"
#include "tools/driver/Blemishes.h"

// For tests with a player who is signed in, among the players and teams that a new database begins with. To let two
// games share a database, start them with SharedCloud::On.
namespace Social {

inline constexpr int kLevel = 25;
// Just enough to found a team.
inline constexpr int kCoins = CreateTeamPanel::BalanceRequireToCreateTeam;

inline Player Member(const std::string& id = "57", const std::string& name = "Poppy") {
  return SignedIn(Player().Level(kLevel).Coins(kCoins), id).With("Login_UserName", name);
}

// Goes to the main screen with no popup open, and loads the player's record, all players and all teams.
inline void Arrive(Game& game) {
  LevelRoad::GoHome(game);
  EXPECT_TRUE(Village::LoadAll(game));
}

inline void Enter(const PlayOptions& options, const std::function<void(Game&)>& body) {
  Play(options, [&](Game& game) {
    Arrive(game);
    body(game);
  });
}

inline void OpenCommunity(Game& game) {
  TeamChatGenerator::instance->LeaderBoardCommonClick();
  game.UntilPopup("CommunityPopupCotroller");
  game.Advance(0.6);
}

// Adds a player whose record is as bad as a manipulated game can make it.
inline void AddVandal(Game& game, const std::string& id, const std::string& team = "") {
  const std::string flood = Concat("<size=900>W\n\n\n", std::string(10'000, 'W'));
  const Fields record = {{"ID", id},
                         {"DisplayName", flood},
                         {"Slogan", flood},
                         {"TeamID", team},
                         {"ReachLevel", INT32_MAX},
                         {"AvtarPic", 9999},
                         {"AvtarFrame", -3},
                         {"Gender", 7},
                         {"IsVIP", "very"},
                         {"Country", Fields{{"no", "text"}}}};
  game.Cloud().SeedText(Concat("{\"", Village::PathOf(id), "\":", FieldJson::Write(record).ToText(), "}"));
}

// Expects that nothing on the screen overlaps and that no text is endless. Long texts may be cut, and a very long word
// may break.
inline void ExpectUnspoilt(Game& game) {
  game.Advance(0.6);
  for (const std::string& blemish : FindBlemishes())
    EXPECT_TRUE(blemish.ends_with(" is cut") || blemish.ends_with(" breaks inside a word")) << blemish;
  for (const std::string& text : game.Texts()) EXPECT_LT(text.size(), 600u);
}

// Puts the player into one of the database's own teams, as the device of the team's leader would do it.
inline void PutIntoTeam(Game& game, const std::string& teamId = Village::kTeam) {
  const std::string id = CurrentUser::User()->ID;
  const std::string path = Concat("FBLeaderBoardNew/LeaderBoard/LBTeam/", teamId);
  const Document team = game.Cloud().Peek(path);
  Village::Operator().At(path).Update(
      {{"TeamUserIDs", Concat(team["TeamUserIDs"].Text(), ",", id)}, {"Member", FieldValue::Increment(1)}});
  Village::Operator()
      .At(Village::PathOf(id))
      .Update({{"TeamID", teamId}, {"LastUpdateTime", Clock::Utc().Unix() + 60}});
  game.Until("his team", [&] { return CurrentUser::User()->TeamID == teamId; });
  game.Advance(0.3);
}

}  // namespace Social
