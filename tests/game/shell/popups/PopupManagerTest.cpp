#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "game/ports/HudPort.h"
#include "game/ports/MansionPort.h"
#include "game/ports/TutorialPort.h"
#include "game/shell/popups/InScenePopupProvider.h"
#include "tests/game/shell/popups/Stage.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr double kClosed = 0.3;

Callback<> Counting(int& count) {
  return {Forever(), [&count] { ++count; }};
}

void CloseByCross(Game& game, const std::string& popup) {
  game.Tap(popup + "/close");
  game.Advance(kClosed);
}

struct Doubles : Tracked, TutorialPort, HudPort, MansionPort {
  bool IsTutorialRunning() const override { return tutorial; }
  bool CanUseRoom() const override { return true; }
  bool IsAllUIButtonHidden() const override { return hudHidden; }
  void ShowButtons(bool) override { hudHidden = false; }

  bool tutorial = false;
  bool hudHidden = true;
};

TEST(PopupQueue, ShowsTheHighestPriorityOnceTheScreenIsEmpty) {
  OnStage([](Game& game, PopupManager& popups) {
    popups.Show("A");
    popups.Queue(PopupOptions().ToData("B", 50));
    popups.Queue(PopupOptions().ToData("Missing", 300));
    popups.Queue(PopupOptions().ToData("C", 200));
    CloseByCross(game, "A");
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("C"));
    CloseByCross(game, "C");
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("B"));
    CloseByCross(game, "B");
    EXPECT_FALSE(popups.IsPopupInQueueOrOpen());
  });
}

TEST(PopupQueue, ALockTakenTwiceNeedsTwoReleasesAndATokenGoesWithItsOwner) {
  OnStage([](Game& game, PopupManager& popups) {
    popups.AddQueueLock("cutscene");
    popups.AddQueueLock("cutscene");
    popups.Queue(PopupData("A"));
    popups.RemoveQueueLock("cutscene");
    popups.RemoveQueueLock("stranger");
    EXPECT_THAT(GameSteps::OpenPopups(), IsEmpty());
    popups.RemoveQueueLock("cutscene");
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("A"));

    GameObject& owner = GameObject::Create("owner");
    popups.HoldQueue("Loading", &owner).Keep();
    popups.Queue(PopupData("B"));
    CloseByCross(game, "A");
    EXPECT_THAT(GameSteps::OpenPopups(), IsEmpty());
    owner.Destroy();
    game.Step();
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("B"));
  });
}

TEST(PopupStack, AnOpenPopupKeepsItsCallbacksWhichRunOnceAtTheStartOfTheHide) {
  OnStage([](Game& game, PopupManager& popups) {
    int first = 0, second = 0, byCross = 0;
    Clock::SetScale(0);
    const Ref<GamePopup> a = popups.Show(PopupData("A", Counting(first), Counting(byCross)));
    EXPECT_EQ(popups.Show(PopupData("A", Counting(second))), a.Get());
    a->OnCloseButtonClick();
    EXPECT_EQ(first, 1);
    a->OnEscapePressed();
    popups.Hide(a);
    EXPECT_TRUE(popups.IsAnyPopupOpen());
    game.Advance(kClosed);
    EXPECT_FALSE(a);
    EXPECT_EQ(std::vector({first, second, byCross}), std::vector({1, 0, 1}));

    EXPECT_FALSE(popups.Show(PopupData("Missing", Counting(second))));
    EXPECT_EQ(second, 1);
  });
}

TEST(PopupStack, ADoubleTapDoesNotAnswerWhatItsFirstHalfHasOpened) {
  OnStage([](Game& game, PopupManager& popups) {
    popups.Show("A");
    const Vec2 cross = game.Reach("A/close");
    popups.Show("B");
    game.TapAt(cross);
    game.Advance(kClosed);
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("A", "B"));
    game.TapAt(cross);
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("A"));
  });
}

TEST(PopupStack, AReservedPopupComesBackAlsoDuringItsClose) {
  OnStage([](Game& game, PopupManager& popups) {
    const Ref<GamePopup> a = popups.Show("A", {.IsForReserve = true});
    for (const double pause : {kClosed, 0.05}) {
      if (pause < kClosed) popups.Queue(PopupData("B"));
      a->Close();
      game.Advance(pause);
      EXPECT_EQ(popups.Show("A", {.IsForReserve = true}), a.Get());
      game.Advance(1);
      EXPECT_TRUE(game.Find("A/close"));
      EXPECT_FALSE(a->IsClosing());
      EXPECT_EQ(popups.CurrentPopup(), a.Get());
    }
    popups.Queue(PopupData("C"));
    CloseByCross(game, "A");
    EXPECT_FALSE(game.Find("A/close"));
    CloseByCross(game, "B");
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("C"));
  });
}

TEST(PopupStack, AnInScenePopupIsParkedAndNotCopied) {
  OnStage([](Game& game, PopupManager& popups) {
    GameObject* const placed = GameObject::Spawn("Popups/A", Scenes::Find("PopupLayer")->Find("NonActiveParent"));
    placed->SetName("Placed");
    InScenePopupProvider::Instance->AllInGamePopups = {placed->Get<GamePopup>()};
    for (int round = 0; round < 2; ++round) {
      EXPECT_EQ(&popups.Show("Placed", {.IsInScene = true})->Object(), placed);
      CloseByCross(game, "Placed");
      EXPECT_EQ(placed->Parent()->Name(), "NonActiveParent");
    }
  });
}

TEST(PopupStack, OneDestroyedFromOutsideGivesBackItsPlaceAndItsDimming) {
  OnStage([](Game& game, PopupManager& popups) {
    GamePopup* const a = popups.Show("A");
    GamePopup* const b = popups.Show("B");
    const Ref<Image> dimming = b->myBlackBG;
    EXPECT_EQ(dimming->Object().Sibling(), a->Object().Sibling() + 1);
    EXPECT_EQ(dimming->Object().Sibling(), b->Object().Sibling() - 1);
    b->Object().Destroy();
    game.Advance(kClosed);
    EXPECT_EQ(popups.CurrentPopup(), a);
    EXPECT_FALSE(dimming->TakesTouches());
    CloseByCross(game, "A");
  });
}

TEST(PopupDimming, LayeredPopupsKeepItUntilTheLastCloses) {
  for (const bool lowFirst : {true, false}) {
    OnStage([&](Game& game, PopupManager& popups) {
      GamePopup* const low = popups.Show("Low");
      GamePopup* const high = popups.Show("High");
      const Ref<Image> dimming = low->myBlackBG;
      EXPECT_EQ(Audio::TimesPlayed("ui/popup-open"), 1);
      (lowFirst ? low : high)->Close();
      game.Advance(1);
      EXPECT_TRUE(dimming->TakesTouches());
      EXPECT_FLOAT_EQ(dimming->Alpha(), 0.75f);
      EXPECT_EQ(dimming->SortingOrder(), lowFirst ? 20 : 10);
      CloseByCross(game, lowFirst ? "High" : "Low");
      EXPECT_FALSE(dimming->TakesTouches());
    });
  }
}

// This happens to the shop's loader if there is no network.
TEST(PopupDimming, OneClosedInTheFrameOfItsOpeningLeavesNoDark) {
  OnStage([](Game& game, PopupManager& popups) {
    GamePopup* const loader = popups.Show("A");
    const Ref<Image> dimming = loader->myBlackBG;
    loader->Close();
    game.Advance(kClosed);
    EXPECT_EQ(dimming->Alpha(), 0);
    EXPECT_FALSE(dimming->TakesTouches());
  });
}

TEST(PopupSurroundings, ATutorialKeepsItOpenAndTheHudReturnsAfterTheLast) {
  OnStage([](Game& game, PopupManager& popups) {
    Doubles doubles;
    TutorialPort::StandIn(&doubles);
    HudPort::StandIn(&doubles);
    MansionPort::StandIn(&doubles);
    doubles.tutorial = true;
    popups.Show("A");
    CloseByCross(game, "A");
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("A"));
    doubles.tutorial = false;
    popups.Show("B", {.IsHidePreviousPopup = true});
    game.Advance(1);
    EXPECT_THAT(GameSteps::OpenPopups(), ElementsAre("B"));
    EXPECT_TRUE(doubles.hudHidden);
    CloseByCross(game, "B");
    game.Advance(0.1);
    EXPECT_FALSE(doubles.hudHidden);
  });
}

}  // namespace
