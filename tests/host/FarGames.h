#pragma once

#include <thread>

#include "engine/cloud/SignedToken.h"
#include "tests/game/social/teams/Teams.h"
#include "tools/driver/SignIn.h"

// Games that play against one server, each in a process of its own.
namespace FarGames {

// Waits until `holds` is true. The other game runs in real time, so this also pauses for real: game time alone would be
// over in a moment.
inline void AwaitOther(Game& game, const std::string& what, const std::function<bool()>& holds) {
  const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(120);
  while (!holds()) {
    if (std::chrono::steady_clock::now() > limit) throw DriverFailure("waited in vain for " + what);
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    game.Advance(0.1);
  }
}

inline auto ConnectTo(const std::string& server) {
  return [server](Setup& setup) {
    setup.cloud.server = server;
    setup.startUtc = DateTime::FromUnixMilliseconds(SignedToken::RealNow() * 1000);
  };
}

// Signs `person` in on this server, opens the community's window and runs `body`. Returns the exit code for
// ChildProcess: 1 if an expectation has failed.
inline int PlayAgainst(const std::string& server, int person, const std::function<void(Game&)>& body) {
  const DataFolder data = Player().Level(Social::kLevel).Coins(Social::kCoins);
  Play({.data = data,
        .seed = uint64_t(person + 1),
        .device = {.id = Concat("phone ", person)},
        .adjust = ConnectTo(server)},
       [&](Game& game) {
         LevelRoad::GoHome(game);
         SignIn::As(game, person);
         EXPECT_TRUE(Village::LoadAll(game));
         Social::OpenCommunity(game);
         body(game);
       });
  return int(testing::Test::HasFailure());
}

}  // namespace FarGames
