#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/board/powerups/MyPowerBoostAnimHelper.h"
#include "game/board/powerups/propeller/PropellerBezierWalkerComponent.h"
#include "game/board/powerups/relays/MalletAnimationComponent.h"
#include "tests/game/board/powerups/PowerUpPlay.h"

namespace {

GameObject& Effects() { return *MyBoardManager::Instance->animationsRoot; }

}  // namespace

TEST(Effects, LeaveNothingOnTheBoardAndTheCameraInItsPlace) {
  const LevelPicture level =
      FullBoard({{{3, 4}, "B"}, {{4, 4}, "B"}, {{4, 5}, "B"}, {{5, 4}, "P"}, {{2, 2}, "M"}, {{6, 6}, "H"}});
  PlayBoard(level, [](Board& board) {
    const GameObject& camera = MyBoardManager::Instance->match3BoardCamera->Object();
    const Vec3 place = camera.Position();
    const int before = Effects().ChildCount();
    PowerUps().UseCombo({3, 4}, {4, 4});
    board.game.Until("the board shakes", [&] { return camera.Position() != place; });
    board.Settle();
    board.game.Advance(2);
    EXPECT_LT((camera.Position() - place).Length(), 0.001f);
    EXPECT_EQ(Effects().ChildCount(), before);
  });
}

TEST(Effects, ATrailThatIsKilledStillArrivesOnce) {
  PlayBoard(LevelPicture("r g b"), [](Board& board) {
    int arrivals = 0;
    PowerUps().powerUpAnimationHelper->AnimateMultiColorBoosterTrail({0, 0}, {2, 0}, {Forever(), [&] { ++arrivals; }});
    Tween::KillBelow(Effects());
    board.ExpectNothingHeld();
    board.game.Advance(2);
    EXPECT_EQ(arrivals, 1);
  });
}

TEST(Effects, AWalkerThatIsSwitchedOffArrivesInTheNextFrame) {
  PlayBoard(LevelPicture("r"), [](Board& board) {
    auto& walker = GameObject::Create("flyer").Add<PropellerBezierWalkerComponent>();
    walker.spline = Spline::Lines({{0, 0}, {10, 0}});
    walker.speedCurve = Curve::Constant(10);
    float progress = 0;
    int arrivals = 0;
    walker.StartMovement({&walker, [&](float now) { progress = now; }}, {&walker, [&] { ++arrivals; }}, 0.5f);
    board.game.Advance(1);
    EXPECT_NEAR(walker.Object().Position().x, 5, 0.2);
    walker.Object().SetActive(false);
    board.game.Step();
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(arrivals, 1);
  });
}

TEST(Effects, EveryToolTouchesThenReleasesThenEnds) {
  PlayBoard(LevelPicture("r"), [](Board& board) {
    for (const std::string tool : {"mallet", "wand", "cross", "bomb"}) {
      GameObject* const strike = GameObject::Spawn("board/tools/" + tool, &Effects());
      auto& relay = *strike->Get<MalletAnimationComponent>();
      std::string events;
      relay.RegisterTriggerTouchEvent({strike, [&] { events += "touch "; }});
      relay.RegisterTriggerReleaseEvent({strike, [&] { events += "release "; }});
      relay.RegisterAnimationCompleteAction({strike, [&] { events += "end"; }});
      board.game.Advance(1.2);
      EXPECT_EQ(events, "touch release end") << tool;
      strike->Destroy();
    }
  });
}
