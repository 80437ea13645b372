#include <gmock/gmock.h>

#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/records/KovrinTutorialData.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/KovrinLocalDataStorage.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/films/SequencialSpinePlay.h"
#include "game/meta/cutscenes/films/SequencialSpinePlayVideo2.h"
#include "game/ports/DevToolsPort.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/boot/InitSingletonScripts.h"
#include "game/startup/boot/SignalBusProvider.h"
#include "game/startup/loading/LoadingManager.h"
#include "game/startup/loading/QuitHelper.h"
#include "tests/driver/Player.h"
#include "tests/journeys/StartupDoubles.h"
#include "tools/driver/Blemishes.h"
#include "tools/driver/Cutscenes.h"

namespace {

constexpr double kTwoFrames = 2.1 / 60;

Player Returning() { return Player().Level(12).With("LanguageSelect", 1); }

// Returns how many seconds of play pass until `test` is true.
double TimeUntil(Game& game, const std::string& what, const std::function<bool()>& test) {
  const double began = Clock::Unscaled();
  game.Until(what, test, 30);
  return Clock::Unscaled() - began;
}

void UntilAloneIn(Game& game, const std::string& scene) {
  game.UntilScene(scene, 30);
  game.Until("the curtain is open", [] { return !LoadingManager::Instance->IsLoading(); });
  game.Step(2);
}

void WinFirstLevel(Game& game) {
  UntilAloneIn(game, "Match3Scene");
  game.Prefs().Set("Level", 2);
  LoadingManager::Instance->LoadMainScene();
  UntilAloneIn(game, "MainScene");
}

TEST(Startup, TheMainSceneWaitsBehindThePreloader) {
  Play({.data = Returning()}, [](Game& game) {
    bool isReady = false;
    bool isComplete = false;
    game.Begin();
    Signals::Process().Subscribe<SceneReadySignal>(Forever(), [&] { isReady = true; });
    Signals::Process().Subscribe<MainSceneLoaderCompleteSignal>(Forever(), [&] { isComplete = true; });
    game.Until("the main scene is ready", [&] { return isReady; });
    GlobalVariable::IsFirstTimePopupOpen = GlobalVariable::IsFirstTimeSpinWheelPopupOpen = true;
    game.Get<PopupManager>()->Queue(PopupOptions().ToData("PrivacyPopup"));
    EXPECT_NEAR(TimeUntil(game, "play is offered", [&] { return game.Find("start"); }), 2.36, kTwoFrames);

    game.Advance(5);
    EXPECT_FALSE(game.Find("play") || isComplete || game.IsPopupOpen("PrivacyPopup"));
    EXPECT_FALSE(AudioManager::Instance->IsLevelScreenMusicStarted);

    game.Tap("start");
    const Ref<GameObject> fade = Scenes::Find("Fade");
    EXPECT_NEAR(TimeUntil(game, "the preloader is gone", [] { return !Scenes::Get("PreLoader"); }), 0.75, kTwoFrames);
    EXPECT_GT(fade->Get<Image>()->GetColor().a, 0.9f);
    EXPECT_NEAR(TimeUntil(game, "the fade is over", [&] { return !fade->IsActive(); }), 0.75, kTwoFrames);
    EXPECT_TRUE(isComplete && game.IsPopupOpen("PrivacyPopup") && AudioManager::Instance->IsLevelScreenMusicStarted);
    game.Tap("PrivacyPopup/accept");
    EXPECT_EQ(game.Prefs().GetInt("PrivacyAcception"), 1);
  });
}

TEST(Startup, AFirstStartSpeaksTheDevicesLanguageAndPrintsNothing) {
  Play({.device = {.language = "ko", .region = "KR"}}, [](Game& game) {
    Log::OnLine.Add(Forever(), [](LogKind kind, const std::string& line) { EXPECT_EQ(kind, LogKind::Info) << line; });
    game.Begin();
    Tween::Every(Forever(), 0.5f, [] { EXPECT_THAT(FindUntranslated(), testing::IsEmpty()); });
    game.UntilPopup("LanguageSelectPopup");
    game.Advance(1);
    EXPECT_FALSE(game.Find("start"));
    GameSteps::PassStartScreen(game);
    game.Tap("skip");
    WinFirstLevel(game);
    game.Tap("skip");
    game.Until("the opening scene begins", &Cutscenes::IsRunning);
    Cutscenes::Watch(game);
    game.Tap("hintSpot");
    game.Advance(1);
  });
}

struct Cheats final : Tracked, DevToolsPort {
  Cheats() { StandIn(this); }
  bool CanCheat() const override { return true; }
};

TEST(Startup, OnlyWhoMayCheatCanSkipTheIntro) {
  const auto newcomer = [] { return Player().BeforeTheStory().With("LanguageSelect", 1); };
  Play({.data = newcomer()}, [](Game& game) {
    GameSteps::PassStartScreen(game);
    game.Advance(1);
    EXPECT_FALSE(game.Find("skipIntro"));
  });
  Play({.data = newcomer()}, [](Game& game) {
    game.Begin();
    Cheats cheats;
    GameSteps::PassStartScreen(game);
    game.Advance(1);
    game.Tap("skipIntro");
    UntilAloneIn(game, "MainScene");
    EXPECT_EQ(game.Prefs().GetInt("Level"), 2);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::StarStorage), 1000);
    EXPECT_FALSE(game.Find("skipIntro"));
  });
}

TEST(Startup, ANewGameWaitsForRoomAndASavedOneDoesNot) {
  Play({}, [](Game& game) {
    UserFiles::PretendFreeSpace(1'000'000);
    game.UntilShows("Free up 5 MB");
    game.Advance(5);
    EXPECT_TRUE(Scenes::Get("PreLoader") && !Scenes::Get("MainScene"));
    EXPECT_FALSE(game.Find("bar") || game.Find("start"));
    EXPECT_GT(UserFiles::FreeSpace(), 990'000);
    // Now even the local store can't be saved. But there is room again before the player comes home, so no popup may
    // warn.
    UserFiles::PretendFreeSpace(0);
    game.Prefs().Set("anything", 1);
    game.Advance(2);
    UserFiles::PretendFreeSpace({});
    game.UntilPopup("LanguageSelectPopup", 30);
    GameSteps::GoHome(game);
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen("SaveTroublePopup"));
  });
  Play({.data = Returning()}, [](Game& game) {
    UserFiles::PretendFreeSpace(1000);
    game.UntilScene("MainScene", 30);
  });
}

TEST(StartAds, TheBarIsFullWhenPlayIsOfferedAndNobodyWaitsForAnAdvert) {
  for (const bool hasBanner : {false, true}) {
    Play({.data = Returning()}, [&](Game& game) {
      AdsDouble ads(true);
      GlobalVariable::StartBannerAdStatus = hasBanner;
      float reached = 0;
      const auto isOffered = [&] {
        if (game.Find("startWithAd")) return true;
        const GameObject* const bar = game.Find("aboveBanner/bar");
        if (!bar) return false;
        const float value = bar->Get<Slider>()->Value();
        EXPECT_GE(value, reached);
        EXPECT_LT(value, reached + 0.05f);
        reached = value;
        return false;
      };
      EXPECT_LT(TimeUntil(game, "play is offered", isOffered), 5);
      EXPECT_GT(reached, 0.95f);
      EXPECT_EQ(bool(ads.banner), hasBanner);
      game.Tap("startWithAd");
      game.Until("the preloader is gone", [] { return !Scenes::Get("PreLoader"); }, 1);
    });
  }
}

TEST(StartAds, TheGameNeverStartsUnderARunningInterstitial) {
  for (const bool isSecond : {false, true}) {
    Play({.data = Returning()}, [&](Game& game) {
      AdsDouble ads(true);
      ads.isSecond = isSecond;
      ads.isReady = true;
      game.Tap("startWithAd");
      game.Advance(25);
      ASSERT_TRUE(Scenes::Get("PreLoader"));
      ads.close(true);
      game.Until("the preloader is gone", [] { return !Scenes::Get("PreLoader"); }, 1);
    });
  }
}

TEST(FirstHour, EachFilmPlaysUntilItHasBeenSeen) {
  DataFolder data;
  Play({.data = data}, [](Game& game) {
    StoryDouble story;
    LevelDouble level;
    GameSteps::PassStartScreen(game);
    game.Advance(1);
    EXPECT_TRUE(game.Shows("golden key"));
    EXPECT_FALSE(game.Find("play") || game.Prefs().Has("GameStartFirstTime2"));
    WinFirstLevel(game);
    EXPECT_EQ(level.calls, "play;dispose;");
    game.Advance(3);
    EXPECT_TRUE(SequencialSpinePlayVideo2::Instace && story.cutscenes.empty());
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    StoryDouble story;
    GameSteps::PassStartScreen(game);
    game.Step(2);
    EXPECT_TRUE(SequencialSpinePlayVideo2::Instace && !SequencialSpinePlay::Instace);
    game.Tap("skip");
    game.Advance(1.2);
    EXPECT_EQ(story.cutscenes, std::vector<std::string>{"gamestart"});
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    StoryDouble story;
    GameSteps::PassStartScreen(game);
    game.Step(2);
    EXPECT_FALSE(Scenes::FindOne<FilmPlayer>() || game.Prefs().Has("GameStartFirstTime"));
    story.endCutscene();
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    StoryDouble story;
    GameSteps::PassStartScreen(game);
    game.Advance(1);
    EXPECT_EQ(game.Prefs().GetText("GameStartFirstTime"), "GameStartFirstTime");
    EXPECT_TRUE(!Scenes::FindOne<FilmPlayer>() && story.cutscenes.empty() && game.Shows("Level 2"));
  });
}

TEST(FirstHour, AFilmThatWasQuitIsNotSeenAndOneThatWasSkippedIs) {
  DataFolder data;
  Play({.data = data}, [](Game& game) {
    GameSteps::PassStartScreen(game);
    game.Advance(1);
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::PassStartScreen(game);
    game.Tap("skip");
  });
  Play({.data = data}, [](Game& game) {
    LevelDouble level;
    GameSteps::PassStartScreen(game);
    game.UntilScene("Match3Scene", 2);
  });
}

struct Listener : Tracked {
  void Count() { ++count; }
  int count = 0;
};

TEST(SceneSwitch, MainScreenAndLevelReplaceEachOther) {
  Play({.data = Returning()}, [](Game& game) {
    AdsDouble ads(false);
    LevelDouble level;
    Listener listener;
    GameSteps::GoHome(game);
    for (int i = 0; i < 2; ++i) LoadingManager::AddOnSceneChangeActions(&listener, &Listener::Count);

    LoadingManager::Instance->LoadMatch3Scene();
    LoadingManager::Instance->Load("QuitScene");
    game.Advance(0.5);
    game.Get<PopupManager>()->Queue(PopupOptions().ToData("PrivacyPopup"));
    game.UntilPopup("PrivacyPopup");
    EXPECT_EQ(Scenes::Active().Name(), "Match3Scene");
    UntilAloneIn(game, "Match3Scene");
    EXPECT_FALSE(Scenes::Get("MainScene") || Scenes::Get("QuitScene") || Scenes::Get("LoadingScene"));
    EXPECT_EQ(listener.count, 1);
    EXPECT_EQ(level.calls + ads.afterLevel, "play;");

    // Stops game time, like the pause menu.
    Clock::SetScale(0);
    LoadingManager::Instance->LoadMainScene();
    LoadingManager::RemoveOnSceneChangeActions(&listener, &Listener::Count);
    game.Until("the ad step runs", [&] { return !ads.afterLevel.empty(); });
    EXPECT_FALSE(Scenes::Get("LoadingScene") || game.IsPopupOpen("PrivacyPopup"));
    UntilAloneIn(game, "MainScene");
    LoadingManager::Instance->LoadMatch3Scene();
    UntilAloneIn(game, "Match3Scene");
    EXPECT_EQ(ads.afterLevel, "12 MainSceneLoad;");
    EXPECT_EQ(level.calls, "play;dispose;play;");
    EXPECT_EQ(listener.count, 1);
  });
}

TEST(SceneSwitch, ACutsceneHoldsPopupsOnlyWhileItsSceneLives) {
  Play({.data = Returning()}, [](Game& game) {
    StoryDouble story;
    LevelDouble level;
    GameSteps::GoHome(game);
    story.onCutscene.Raise(true);
    game.Get<PopupManager>()->Queue(PopupOptions().ToData("PrivacyPopup"));
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("PrivacyPopup"));
    LoadingManager::Instance->LoadMatch3Scene();
    game.UntilPopup("PrivacyPopup");
  });
}

TEST(SceneSwitch, TheLevelSceneAloneLoadsATestLevel) {
  Play({.data = Returning(), .open = "Match3Scene"}, [](Game& game) {
    LevelDouble level;
    game.Advance(0.5);
    EXPECT_EQ(level.calls, "load -1;");
  });
}

TEST(Restart, DeletedDataStaysDeletedAndTheNewGameIsKept) {
  DataFolder data = Returning().Coins(900);
  Play({.data = data}, [](Game& game) {
    LevelDouble level;
    GameSteps::GoHome(game);
    const Ref<DataManager> old = game.Get<DataManager>();
    const auto tutorials = [&] { return game.Get<DataManager>()->GetData<KovrinTutorialData>("Tutorial"); };
    tutorials()->tutorialInfo["HammerTutorial"] = 1;
    old->SetData("Tutorial", tutorials(), true);
    game.Step(3);
    const Ref<InitSingletonScripts> singletons = InitSingletonScripts::Instance;

    old->DeleteData();
    Preferences::DeleteAll();
    QuitHelper::RestartGame("DeleteData");
    GameSteps::PassStartScreen(game);
    EXPECT_TRUE(!old && singletons && singletons == InitSingletonScripts::Instance);
    EXPECT_EQ(&SignalBusProvider::Instance->GetSignalBusInstance(), &Signals::Process());
    EXPECT_EQ(KovrinLocalDataStorage::Instance.Get(), Container::Process().Get<I_DataStorage>("Local"));
    EXPECT_TRUE(tutorials()->tutorialInfo.empty());
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), 100);
    game.Tap("skip");
    WinFirstLevel(game);
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_TRUE(game.Shows("Level 2"));
  });
}

TEST(Quit, SaysGoodbyeAndQuitsOnce) {
  Play({.data = Returning()}, [](Game& game) {
    GameSteps::GoHome(game);
    QuitHelper::QuitGame("Test");
    QuitHelper::QuitGame("Test");
    game.UntilShows("See you soon!");
    game.Step(5);
    EXPECT_EQ(
        std::ranges::count_if(game.Recorded(),
                              [](const DeviceCall& call) { return call.ToText().find("Quit") != std::string::npos; }),
        1);
  });
}

}  // namespace
