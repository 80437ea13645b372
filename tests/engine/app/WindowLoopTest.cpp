#include "engine/app/WindowLoop.h"

#include "engine/time/Clock.h"
#include "tests/support/EngineTest.h"

namespace {

using WindowLoopTest = EngineTest;

TEST_F(WindowLoopTest, AComputerThatHasSleptWithTheWindowInFrontWakesAsFromAPause) {
  constexpr double kNight = 8 * 3600;
  std::vector<std::pair<bool, double>> pauses;
  App::OnPause.Add(Forever(), [&](bool paused) { pauses.emplace_back(paused, Clock::SinceStart()); });
  WindowLoop loop(*app);
  const double start = Clock::SinceStart();
  loop.Step(1);
  EXPECT_TRUE(pauses.empty()) << "a slow frame";
  loop.Step(kNight);
  EXPECT_EQ(pauses, (std::vector<std::pair<bool, double>>{{true, start + 1}, {false, start + 1 + kNight}}));
  app->SetInBackground(true);
  loop.Step(kNight);
  EXPECT_TRUE(app->IsInBackground()) << "it was minimised before";
}

}  // namespace
