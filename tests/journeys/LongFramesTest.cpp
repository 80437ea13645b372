#include <gtest/gtest.h>

#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/level/lives/LifeManager.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Player.h"

namespace {

constexpr double kHour = 3600;

TEST(LongFrames, LivesAndTimedItemsFollowTheWallClock) {
  Play({.data = Player().Level(12).Lives(0)}, [](Game& game) {
    GameSteps::GoHome(game);
    for (int frame = 0; frame < 12'010; ++frame) game.LongFrame(0.15);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 1);

    UnlockPort::Get().Activate(UnlimitedTypeEnum::Propeller, int(kHour), 0, 0);
    game.LongFrame(3 * kHour);
    game.Advance(0.1);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 5);
    EXPECT_FALSE(UnlockPort::Get().IsActive(UnlimitedTypeEnum::Propeller));
    game.UntilShows("Full", 2);
  });
}

TEST(FreeLives, EndWithFullLivesEvenIfTheGameIsClosed) {
  const DataFolder data = Player().Level(12).Lives(0);
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    UnlockPort::Get().Activate(UnlimitedTypeEnum::Life, 60, 0, 0);
    game.Advance(1);
  });
  Play({.data = data, .after = 120}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    EXPECT_EQ(LifeManager::Instance->GetLife(), 5);
  });
}

void ComeHomeFromALevel(Game& game) {
  LoadingManager::Instance->LoadMatch3Scene();
  LevelRoad::UntilPlaying(game);
  LoadingManager::Instance->LoadMainScene();
  game.UntilScene("MainScene");
}

TEST(LevelWindow, OpensByItselfAfterTheSessionsListAndWithoutALifeTheRefill) {
  Play({.data = Player().Level(35).Lives(2).Stars(0)}, [](Game& game) {
    // Marks the car race's invitation as seen. Otherwise it would open first, and end the list of windows that open by
    // themselves.
    CheckEventActivateDeActivate::SetIsOpenOnce("CarRaceEvent");
    LevelRoad::GoHome(game);
    game.Advance(4);
    PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(
        Forever(), [] { PopUpAutoOpenManager::Instance->InsertInQueue({"PrivacyPopup"}); });
    const auto closeAllBut = [&](const std::string& last) {
      for (int second = 0; second < 12 && !game.IsPopupOpen(last); ++second) {
        if (GamePopup* const popup = PopupManager::Instance->CurrentPopup()) popup->Close();
        game.Advance(1);
      }
    };
    ComeHomeFromALevel(game);
    game.UntilPopup("PrivacyPopup");
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen("LevelEnterPopup"));
    closeAllBut("LevelEnterPopup");
    EXPECT_TRUE(game.IsPopupOpen("LevelEnterPopup"));

    ComeHomeFromALevel(game);
    ASSERT_EQ(LifeManager::Instance->GetLife(), 0);
    closeAllBut("LivesPopup");
    EXPECT_TRUE(game.IsPopupOpen("LivesPopup"));
  });
}

}  // namespace
