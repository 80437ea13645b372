#include "engine/draw/Sorting.h"
#include "game/core/app/UpdateAppManager.h"
#include "game/ports/AnalyticsPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/shell/screens/messages/ConfirmationPopUp.h"
#include "game/shell/screens/messages/IntroPopup.h"
#include "game/shell/shelf/NoConnectionPopup.h"
#include "game/shell/shelf/TicketResultPopup.h"
#include "tests/game/shell/screens/Stage.h"

namespace {

struct ClockGate final : Tracked, ServerClockPort {
  void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action, bool) override {
    if (matches) action();
  }

  bool matches = false;
};

struct CountedEvents final : Tracked, AnalyticsPort {
  void CollectTargetEvent(std::string_view, int, std::string_view, const std::vector<ItemAmountPair>&) override {
    ++count;
  }

  int count = 0;
};

TEST(MessagePopups, EachHasItsWayOutAndItsOwnAnswerToTheBackKey) {
  const struct {
    std::string popup, wayOut;
    bool backCloses;
  } cases[] = {{"ConfirmationPopUp", "no", true},
               {"NoInternetPopUp", "ok", true},
               {"NoInternetPopUp", "close", true},
               {"NoConnectionPopup", "ok", true},
               {"TimeChangedPopUp", "close", true},
               {"TicketResultPopup", "yes", true},
               {"ExitConfirmationPopup", "yes", true},
               {"SupportPopup", "close", true},
               {"RateUs", "close", true},
               {"NotificationAllowPopup", "close", true},
               {"GameQuit", "stay", true},
               {"FreeCoinFromNotification", "claim", true},
               {"UpdateVersionPopup", "close", false},
               {"ComingSoonLevelPopup", "ok", false}};
  OnStage({}, [&](Game& game, PopupManager&) {
    for (const auto& [popup, wayOut, backCloses] : cases) {
      game.Open(popup);
      game.Step();
      game.Back();
      game.Advance(0.3);
      EXPECT_NE(game.IsPopupOpen(popup), backCloses) << popup;
      if (backCloses) game.Open(popup);
      game.Tap(popup + "/" + wayOut);
      UntilNoPopup(game);
    }
  });
}

TEST(MessagePopups, TheBackKeyLeadsWhereTheCrossDoes) {
  OnStage({}, [](Game& game, PopupManager& popups) {
    for (const bool isBack : {false, true}) {
      game.Open("SocialPopup");
      game.Advance(1);
      isBack ? game.Back() : game.Tap("SocialPopup/close");
      game.UntilPopup("SettingsPopup");
      popups.HideActivePopup();
      UntilNoPopup(game);
    }
  });
}

TEST(MessagePopups, AConfirmationIsGoneBeforeItsLatestActionRuns) {
  OnStage({}, [](Game& game, PopupManager& popups) {
    std::string heard;
    auto* const question = popups.Show<ConfirmationPopUp>();
    question->Init("Old", "Old", {Forever(), [&] { heard += "old"; }}, false);
    question->Init("Team", "Leave it?",
                   {Forever(), [&] { heard += popups.IsOpen<ConfirmationPopUp>() ? "open" : "gone"; }}, true);
    game.Advance(1);
    EXPECT_FALSE(game.Find("no"));
    EXPECT_EQ(game.Text("yes"), "OK");
    EXPECT_TRUE(game.Shows("Leave it?"));
    game.Tap("yes");
    EXPECT_EQ(heard, "gone");
  });
}

TEST(MessagePopups, NoConnectionHoldsWhenToldToAndCallsBackOnce) {
  OnStage({}, [](Game& game, PopupManager& popups) {
    int calls = 0;
    const PopupOptions counted{.callback = {Forever(), [&] { ++calls; }}};
    auto* const notice = popups.Show<NoConnectionPopup>(counted);
    notice->Init(true);
    game.Tap("ok");
    game.Back();
    EXPECT_TRUE(popups.IsOpen<NoConnectionPopup>());
    notice->Object().Destroy();
    game.Step(2);
    EXPECT_EQ(calls, 1);
    popups.Show<NoConnectionPopup>(counted);
    game.Tap("ok");
    UntilNoPopup(game);
    EXPECT_EQ(calls, 2);
  });
}

TEST(MessagePopups, NoInternetStandsAboveTheBoard) {
  OnStage({}, [](Game& game, PopupManager& popups) {
    Scenes::Create("Match3Scene");
    Scenes::SetActive("Match3Scene");
    const GameObject& notice = popups.Show("NoInternetPopUp")->Object();
    game.Step();
    EXPECT_EQ(Sorting::LayerOf(notice), "Match3.UI");
    EXPECT_EQ(Sorting::OrderOf(notice), 32767);
  });
}

TEST(MessagePopups, TheTimeNoticeStaysOnAndroidOnly) {
  for (const Platform platform : {Platform::Android, Platform::IOS}) {
    OnStage({.device = {.platform = platform}}, [&](Game& game, PopupManager&) {
      const bool android = platform == Platform::Android;
      game.Open("TimeChangedPopUp");
      game.Tap("ok");
      EXPECT_EQ(StandIns::Count(android ? "System.OpenSettings android.settings.DATE_SETTINGS"
                                        : "System.OpenSettings app-settings:"),
                1);
      EXPECT_EQ(game.IsPopupOpen("TimeChangedPopUp"), android);
    });
  }
}

TEST(MessagePopups, TheUpdateRewardWaitsForTheClockAndIsBookedWithItsVersion) {
  OnStage({.data = Player().Coins(0).With("lastUpdateVersion", 90)}, [](Game& game, PopupManager&) {
    ClockGate gate;
    CountedEvents events;
    SlowRewards rewards;
    ServerClockPort::StandIn(&gate);
    AnalyticsPort::StandIn(&events);
    UpdateAppManager::OnFoundUpdateRewardCandidate();
    game.Open("UpdateClaimPopup");
    game.Tap("claim");
    EXPECT_EQ(Coins(), 0);
    EXPECT_EQ(game.Prefs().GetInt("lastUpdateVersion"), 90);

    gate.matches = true;
    game.Back();
    game.Back();
    EXPECT_EQ(std::to_string(Coins()), game.Text("coins"));
    EXPECT_EQ(game.Prefs().GetInt("lastUpdateVersion"), UpdateAppManager::RunningVersionNumber());
    EXPECT_EQ(events.count, 1);
    rewards.collect();
    UntilNoPopup(game);
    EXPECT_EQ(UpdateAppManager::updateActionPending, UpdateAction::NoActionNeeded);
  });
}

TEST(MessagePopups, TheIntroEndsByItselfAfterFourSeconds) {
  OnStage({}, [](Game& game, PopupManager& popups) {
    bool ended = false;
    popups.Show<IntroPopup>()->Init({Forever(), [&] { ended = true; }});
    game.Back();
    game.Advance(3.7);
    EXPECT_FALSE(ended);
    game.Advance(0.5);
    EXPECT_TRUE(ended);
    popups.Show<TicketResultPopup>()->Init(false);
    game.UntilShows("could not be sent");
  });
}

}  // namespace
