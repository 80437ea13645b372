#include <gmock/gmock.h>

#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/core/services/InternetChecker.h"
#include "tests/driver/Player.h"

namespace {

TEST(Reachability, TheCheckerFollowsTheDeviceAndItsPingSaysWhenNobodyAnswers) {
  Play({.data = Player()}, [](Game& game) {
    game.Step();
    InternetChecker& checker = *InternetChecker::Instance;
    EXPECT_TRUE(checker.IsConnectedtoInternet());
    game.SetOnline(false);
    EXPECT_FALSE(checker.IsConnectedtoInternet());
    EXPECT_TRUE(InternetChecker::IsInternetOff());

    const Running ping = checker.Run(checker.CheckPing());
    game.Until("the ping has ended", [&] { return !ping.IsRunning(); });
    EXPECT_THAT(Log::Recent(), testing::Contains("Ping failed. No internet or very high latency."));
  });
}

}  // namespace
