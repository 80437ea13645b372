#include "engine/files/UserFiles.h"
#include "engine/ui/Group.h"
#include "engine/ui/Slider.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/ports/AnalyticsPort.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/turns/Turns.h"
#include "game/startup/delivery/screens/AllBundleDownloadPopup.h"
#include "game/startup/delivery/screens/DownloadCanvasScript.h"
#include "game/startup/delivery/screens/EpsiodeDownloadInsideTaskPopup.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "tests/game/startup/delivery/Delivery.h"
#include "tools/server/ContentServer.h"

namespace {

struct Analytics : Tracked, AnalyticsPort {
  Analytics() { StandIn(this); }
  void DownloadEvent(const std::vector<std::pair<std::string, std::string>>& parameters) override {
    std::vector<std::string> words;
    for (const auto& [name, value] : parameters) words.push_back(Concat(name, "=", value));
    events.push_back(Strings::Join(words, " "));
  }

  std::vector<std::string> events;
};

struct Card : Tracked, I_EpisodeCard {
  int GetEpisodeID() const override { return 4; }
};

void DownloadAll(Game& game) {
  game.Open(kAllPopup);
  game.Tap("allAreas");
}

// Waits until the main screen has shown the cards of new tasks. The download buttons are hidden until then.
void UntilTheTasksAreKnown(Game& game) {
  game.Advance(2);
  game.Until("nobody speaks", [] { return !Turns::HasAnyTurn(); }, 20);
}

}  // namespace

TEST(AreaDownload, AllAreasComeVideoFirstAndTheBarNeverMovesBack) {
  const DataFolder data = Player().Level(3);
  AtHome({.data = data}, [](Game& game) {
    const Analytics analytics;
    game.Web().Disturb("*", {.slow = 0.4f, .noLength = true});
    DownloadAll(game);
    std::vector<float> values;
    game.Find("AllBundleDownloadPopup/bar")->Get<Slider>()->OnChanged.Add(Forever(), [&](float value) {
      values.push_back(value);
    });
    PopupManager::Instance->CurrentPopup()->OnEscapePressed();
    game.UntilShows("Downloading... 2/4");
    UntilClosed(game);

    EXPECT_THAT(Fetched(game), ElementsAre("makeoverepisodeStartVideo4", "makeoverepisode4",
                                           "makeoverepisodeStartVideo5", "makeoverepisode5"));
    EXPECT_TRUE(std::ranges::is_sorted(values));
    EXPECT_GT(values.size(), 20u);
    EXPECT_TRUE(Cache().allBundleAreasCached.at(5));
    game.Advance(1);
    EXPECT_THAT(analytics.events, ElementsAre("Pop-up=Open Internet=True",
                                              "Pop-up=Close Download=Complete DownloadMin=Download_1-2 min"));
  });
  AtHome({.data = data, .device = {.reachability = Reachability::None}}, [](Game&) {
    EXPECT_TRUE(Manager().IsAllAreaDownloaded());
    EXPECT_THAT(Cache().CachedAreasForDebugUseOnly, ElementsAre(4, 5));
  });
}

TEST(AreaDownload, ACutNetworkClosesThePopupOnceAndASecondTryFetchesTheRest) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    int failures = 0;
    GameDelegates::onAnyAreaDownloadFailed.Add(Forever(), [&] { ++failures; });
    game.Web().Disturb("*StartVideo5", {.slow = 0.5f, .cutOff = true});
    DownloadAll(game);
    game.UntilShows(kNoInternet);
    UntilClosed(game);
    game.Advance(2);
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(Fetched(game).back(), "makeoverepisodeStartVideo5");
    EXPECT_EQ(Manager().GetTotalPendingDownloadsAreaCount(), 1);

    game.Web().Calm().ForgetRequested();
    DownloadAll(game);
    UntilClosed(game);
    EXPECT_THAT(Fetched(game), ElementsAre("makeoverepisodeStartVideo5", "makeoverepisode5"));
  });
}

TEST(AreaDownload, AFullStorageIsNamedWithTheRoomThatIsNeeded) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    game.Advance(2);
    game.Prefs().Set("ActiveAreaNo", 5);
    DownloadCanvasScript::Instance->CheckForDownloadButton();
    UserFiles::PretendFreeSpace(5'000'000);
    DownloadAll(game);
    game.UntilShows("Your storage is full. This download needs 10 MB.");
    UntilClosed(game);
    UntilTheTasksAreKnown(game);
    game.Tap("download4");
    game.UntilShows("Your storage is full. This download needs 10 MB.");
  });
}

TEST(AreaDownload, WithoutANetworkThePopupStaysAsItIs) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    game.SetOnline(false);
    DownloadAll(game);
    game.UntilShows(kNoInternet);
    EXPECT_TRUE(game.Find("allAreas"));
    PopupManager::Instance->CurrentPopup()->OnEscapePressed();
    UntilClosed(game);
  });
}

TEST(AreaDownload, TheMissingAreaIsOfferedAtEachHomecoming) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    game.Prefs().Set("ActiveAreaNo", 5);
    const auto opensByItself = [&] {
      PopUpAutoOpenManager::Instance->CheckAuto();
      game.Advance(2);
      const bool isOpen = game.IsPopupOpen(kAllPopup);
      for (; PopupManager::Instance->IsAnyPopupOpen(); game.Advance(1)) PopupManager::Instance->HideActivePopup();
      return isOpen;
    };
    game.SetOnline(false);
    for (int homecoming = 0; homecoming < 2; ++homecoming) EXPECT_TRUE(opensByItself());
  });
}

TEST(AreaDownload, TheActiveAreaStartsByItselfOrOnRequest) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    game.Prefs().Set("ActiveAreaNo", 4);
    AllBundleDownloadPopup::IsAutoDownload = true;
    game.Open(kAllPopup);
    UntilClosed(game);
    EXPECT_EQ(Cache().GetHighestAvailableArea(), 4);

    game.Advance(1);
    game.Prefs().Set("ActiveAreaNo", 5);
    PopupManager::Instance->Show<AllBundleDownloadPopup>()->SetSingleAreaDownload();
    game.Tap("thisArea");
    UntilClosed(game);
    EXPECT_EQ(Cache().GetHighestAvailableArea(), 5);
  });
}

TEST(AreaDownload, BegunOnTheMapItGoesOnDuringALevelAndIsLiveOnReturn) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    UntilTheTasksAreKnown(game);
    game.Prefs().Set("ActiveAreaNo", 5);
    DownloadCanvasScript::Instance->CheckForDownloadButton();
    EXPECT_FALSE(game.Find("download5"));
    // After a restart, an interrupted scene goes on before the main scene is complete. The download buttons must stay
    // hidden.
    DownloadCanvasScript::Instance->OnCutsceneSignal(true);
    DownloadCanvasScript::Instance->OnMainSceneLoaded();
    EXPECT_FALSE(game.Find("download4"));
    DownloadCanvasScript::Instance->OnCutsceneSignal(false);
    // In the salon, or during a reveal, the buttons of the main screen are hidden, and the download buttons with them.
    for (const bool isAway : {true, false}) {
      isAway ? HudHideShowController::Hide.Raise({}) : HudHideShowController::Show.Raise(false);
      game.Advance(1);
      EXPECT_EQ(DownloadCanvasScript::Instance->Object().Get<Group>()->TakesTouches(), !isAway);
    }
    game.Web().Disturb("*StartVideo4", {.slow = 5});
    game.Tap("download4");
    SwitchTo(game, "Match3Scene");
    game.Until("the area has come", [] { return Manager().IsAreaLocallyCached(4); });
    game.Advance(0.5);
    EXPECT_FALSE(Manager().IsEpisodeDownloadRunning(4));
    EXPECT_FALSE(Bundles::Find("makeoverepisode4"));

    SwitchTo(game, "MainScene");
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4));
    EXPECT_FALSE(game.Find("download4"));
    EXPECT_FALSE(DownloadCanvasScript::IsDownloadRunning);
  });
}

TEST(AreaDownload, MapButtonsTakeTurnsAndAFailedOneCanBePressedAgain) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    UntilTheTasksAreKnown(game);
    game.Prefs().Set("ActiveAreaNo", 6);
    DownloadCanvasScript::Instance->CheckForDownloadButton();
    game.Web().Disturb("*StartVideo4", {.slow = 2, .cutOff = true, .times = 1});
    game.Tap("download4");
    game.Tap("download5");
    EXPECT_THAT(Fetched(game), ElementsAre("makeoverepisodeStartVideo4"));
    game.Until("the second has come", [&] { return !game.Find("download5"); });
    EXPECT_FALSE(Manager().IsAreaLocallyCached(4));

    game.Tap("download4");
    DownloadCanvasScript::Instance->OnCutsceneSignal(true);
    game.Until("it has come while hidden", [] { return DownloadCanvasScript::Instance->isNewAreaDownloaded; });
    EXPECT_TRUE(Manager().IsAllAreaDownloaded());
  });
}

TEST(AreaDownload, AnEpisodeCardHearsOneOutcome) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    Card card;
    auto* const control = GameObject::Spawn("Delivery/EpisodeDownload", Scenes::Find("MainCanvas"))
                              ->Get<EpsiodeDownloadInsideTaskPopup>();
    control->AboutRef = &card;
    std::vector<bool> outcomes;
    for (const int refusal : {503, 0}) {
      game.Web().Calm().Disturb("*", {.refused = refusal});
      control->TurnOnDownloadView();
      control->StartDownload({Forever(), [&](bool arrived) { outcomes.push_back(arrived); }});
      game.Advance(2);
    }
    EXPECT_THAT(outcomes, ElementsAre(false, true));
  });
}

TEST(AreaDownload, TheBarOnAnEpisodeCardFollowsTheRoomAlsoAtASecondTry) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    Card card;
    auto* const control = GameObject::Spawn("Delivery/EpisodeDownload", Scenes::Find("MainCanvas"))
                              ->Get<EpsiodeDownloadInsideTaskPopup>();
    control->AboutRef = &card;
    const Ref<Slider> bar = control->Object().GetFirstBelow<Slider>(true);
    for (const bool isCutOff : {true, false}) {
      game.Web().Calm().Disturb("*makeoverepisode4", {.slow = 8, .cutOff = isCutOff});
      control->TurnOnDownloadView();
      std::optional<bool> outcome;
      control->StartDownload({Forever(), [&](bool hasArrived) { outcome = hasArrived; }});
      game.Advance(2);
      EXPECT_GT(bar->Value(), 52);
      EXPECT_LT(bar->Value(), 65);
      game.Until("the download has ended", [&] { return outcome.has_value(); });
      EXPECT_EQ(outcome, !isCutOff);
      EXPECT_EQ(bar->Value() == DownloadBar::kFull, !isCutOff);
    }
  });
}

TEST(LevelPacks, StopAtAFailureAndAreLeftClosed) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    game.Web().Disturb("*81-100.standard", {.broken = true, .times = 1});
    for (const int stillMissing : {1, 0}) {
      game.Open("LevelBundleDownloadPopup");
      game.Tap("LevelBundleDownloadPopup/download");
      UntilClosed(game, "LevelBundleDownloadPopup");
      EXPECT_EQ(Manager().GetTotalPendingDownloadsLevelCount(), stillMissing);
      game.Advance(1);
    }
    EXPECT_THAT(Fetched(game),
                ElementsAre("levels_61-80.standard", "levels_81-100.standard", "levels_81-100.standard"));
    EXPECT_FALSE(Bundles::Find("levels_61-80.standard"));
  });
}

TEST(LevelPacks, AreOfferedAtTheDoorOfALevelUntilTheyHaveCome) {
  AtHome({.data = Player().Level(61)}, [](Game& game) {
    game.Open("LevelEnterPopup");
    game.Tap("LevelEnterPopup/download");
    game.Tap("LevelBundleDownloadPopup/download");
    UntilClosed(game, "LevelBundleDownloadPopup");
    EXPECT_EQ(Manager().GetTotalPendingDownloadsLevelCount(), 0);
    game.Until("the level can be played", [&] { return game.Find("LevelEnterPopup/play") != nullptr; });
    EXPECT_FALSE(game.Find("LevelEnterPopup/download"));
  });
}

TEST(AreaDownload, ComesFromTheRealServerAlsoOnIos) {
  AtHome({.data = Player().Level(3), .device = {.platform = Platform::IOS}}, [](Game& game) {
    ContentServer server;
    server.Disturb("*", {.noLength = true});
    game.Web().Forward("https://content.test/", server.Address());
    DownloadAll(game);
    UntilClosed(game, kAllPopup, 600);
    EXPECT_TRUE(Manager().IsAllAreaDownloaded());
    EXPECT_THAT(server.Requested(), testing::Contains("GET /tandrel/tilvessa/ios/makeoverepisode5"));
  });
}
