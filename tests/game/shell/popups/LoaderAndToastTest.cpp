#include "engine/input/Input.h"
#include "engine/time/Clock.h"
#include "engine/ui/Text.h"
#include "game/shell/popups/ProcessInputBlocker.h"
#include "game/shell/popups/ToastMessageController.h"
#include "tests/game/shell/popups/Stage.h"

namespace {

void ExpectClosesIn(Game& game, double seconds) {
  game.Advance(seconds - 0.1);
  EXPECT_TRUE(game.Find("Loader/cover"));
  game.Advance(0.4);
  EXPECT_FALSE(ProcessInputBlocker::Instance->IsProcessLoadingOpen());
}

TEST(Loader, ClosesTwelveSecondsAfterItsLatestOpening) {
  OnStage([](Game& game, PopupManager&) {
    ProcessInputBlocker& loader = *ProcessInputBlocker::Instance;
    loader.OpenProcessLoader();
    ExpectClosesIn(game, 12);

    loader.OpenProcessLoader();
    game.Advance(8);
    loader.OpenProcessLoader();
    ExpectClosesIn(game, 12);

    loader.OpenProcessLoaderSometime(1, 1.5f);
    ExpectClosesIn(game, 1.5);

    loader.OpenProcessLoaderSometime(1, 1.5f);
    game.Advance(0.5);
    game.Background(60);
    ExpectClosesIn(game, 12);

    loader.OpenProcessLoader();
    loader.CloseProcessLoader();
    loader.OpenProcessLoader();
    ExpectClosesIn(game, 12);
  });
}

TEST(Loader, AnUntimedBlockOutlastsATimedOne) {
  OnStage([](Game& game, PopupManager&) {
    ProcessInputBlocker& blocker = *ProcessInputBlocker::Instance;
    blocker.BlockUiInteraction(true, 2);
    game.Advance(2.1);
    EXPECT_FALSE(Input::IsBlocked());
    blocker.BlockUiInteraction(true, 2);
    blocker.BlockUiInteraction(true, 0);
    game.Advance(5);
    EXPECT_TRUE(Input::IsBlocked());
    blocker.BlockUiInteraction(false);
    EXPECT_TRUE(blocker.CanInteractWithUi());
    EXPECT_FALSE(Input::IsBlocked());
  });
}

TEST(Loader, EachSceneHasItsOwnLoader) {
  OnStage([](Game& game, PopupManager& popups) {
    ProcessInputBlocker::Instance->BlockUiInteraction(true);
    popups.Show("A", {.IsForReserve = true});
    game.Open("PopupStage");
    game.Step();
    EXPECT_FALSE(popups.IsAnyPopupOpen());
    popups.Show("A", {.IsForReserve = true});
    game.Tap("A/close");
    game.Advance(0.3);
    EXPECT_TRUE(Scenes::Find("PopupLayer")->Find("NonActiveParent/A"));
  });
}

// This also holds over a window that stops game time, and if the next toast comes while the last one closes.
TEST(Toast, TheNextOneTakesItsPlaceAtOnceAndHasItsFullTime) {
  OnStage([](Game& game, PopupManager&) {
    const auto expect = [&](double seconds, const std::string& text) {
      game.Advance(seconds);
      EXPECT_EQ(game.Find("Toast") ? game.Text("Toast/message") : "", text);
    };
    const std::string fifty(50, 'i');
    for (const float scale : {1.f, 0.f}) {
      Clock::SetScale(scale);
      ToastMessageController::Show(fifty);
      expect(1, fifty);
      EXPECT_EQ(game.Find("Toast/message")->Get<Text>()->ShownSize(), 60);
      ToastMessageController::Show(fifty + "!");
      expect(0.1, fifty + "!");
      EXPECT_LE(game.Find("Toast/message")->Get<Text>()->ShownSize(), 55);
      expect(1.45, fifty + "!");
      ToastMessageController::Show("<b>again", false);
      expect(0.05, "<b>again");
      expect(1.4, "<b>again");
      expect(0.5, "");
    }
  });
}

}  // namespace
