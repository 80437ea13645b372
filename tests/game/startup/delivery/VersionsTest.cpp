#include <fstream>

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/json/Json.h"
#include "game/ports/MansionPort.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/startup/delivery/versions/BundleDataContainer.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tests/game/startup/delivery/Delivery.h"
#include "tools/driver/SignIn.h"
#include "tools/driver/Story.h"

using enum DownloadStringType;

namespace {

struct Cutscene : Tracked, MansionPort {
  Cutscene() { StandIn(this); }
  bool IsAnyCutsceneRunning() const override { return true; }
};

DocumentClient& Operator() { return CloudServices::Current().OtherClient(std::nullopt); }

// Higher than any version in the content.
constexpr int kNew = 99;

void Publish(Game& game, int area, int videoVersion, int areaVersion) {
  const std::string entry = Json::Write(EpisodeBundleData{"", area, videoVersion, areaVersion});
  Operator().At("AssetBundle/MapBundle").Merge({{"3", "{ broken"}, {"abc", entry}, {std::to_string(area), entry}});
  game.Advance(0.5);
}

}  // namespace

TEST(Versions, ANewActiveAreaIsDownloadedOnceAndTheGameStartsOver) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    DownloadArea(game, 4);
    game.Prefs().Set("ActiveAreaNo", 4);
    game.Web().ForgetRequested();
    Publish(game, 4, kNew, kNew);
    EXPECT_EQ(game.Prefs().GetText("UpdatedAreaDataKey"), "[4]");
    game.UntilShows("Update the room");

    game.UntilScene("WelcomeScene");
    std::vector<std::string> bundles = Fetched(game);
    // The restart also requests the player's level and the files of the events. Leave these out.
    std::erase(bundles, "LevelData/A/Level3.json");
    std::erase_if(bundles, [](const std::string& name) { return name.starts_with("a/"); });
    EXPECT_THAT(bundles, ElementsAre("makeoverepisodeStartVideo4", "makeoverepisode4"));
    EXPECT_EQ(game.Prefs().GetText("UpdatedAreaDataKey"), "[]");
    GameSteps::PassStartScreen(game);
    game.Advance(1);
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4));
    EXPECT_FALSE(game.IsPopupOpen(kAllPopup));
  });
}

TEST(Versions, ANewFilmOrAnotherAreaOpensNothing) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    DownloadArea(game, 4);
    DownloadArea(game, 5);
    game.Prefs().Set("ActiveAreaNo", 4);
    Publish(game, 4, kNew, 0);
    Publish(game, 5, 0, kNew);
    EXPECT_FALSE(game.IsPopupOpen(kAllPopup));
    EXPECT_FALSE(Manager().NeedsDownload(4));
    EXPECT_TRUE(Manager().NeedsDownload(5));

    game.Web().ForgetRequested();
    EXPECT_THAT(FilmsOf(game, 4, 1), ElementsAre(testing::NotNull()));
    EXPECT_THAT(Fetched(game), ElementsAre("makeoverepisodeStartVideo4"));
  });
}

TEST(Versions, ANewVersionThatCannotComeLeavesTheOldRoomWhole) {
  const DataFolder data = Player().Level(3);
  AtHome({.data = data}, [](Game& game) {
    DownloadArea(game, 4);
    game.Prefs().Set("ActiveAreaNo", 4);
    game.Web().Disturb("*", {.cutOff = true});
    Publish(game, 4, kNew, kNew);
    game.UntilShows(kNoInternet);
    UntilClosed(game);
    EXPECT_TRUE(Manager().IsAreaLocallyCached(4) && Cache().allBundleAreasCached.at(4));
    SwitchTo(game, "Match3Scene");
    SwitchTo(game, "MainScene");
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4));
    game.Until("the way to try it again", [&] { return game.Find("hud/download"); });
  });
  // The next start offers the new version again.
  AtHome({.data = data}, [](Game& game) {
    game.UntilShows("Update the room");
    game.UntilScene("WelcomeScene");
    EXPECT_FALSE(Manager().NeedsDownload(4));
  });
}

TEST(Versions, ADamagedRoomComesAnew) {
  const DataFolder data = Player().Level(3);
  AtHome({.data = data}, [](Game& game) {
    DownloadArea(game, 4);
    game.Prefs().Set("ActiveAreaNo", 4);
  });
  for (const auto& file : std::filesystem::recursive_directory_iterator(data.Path() / "bundles/makeoverepisode4")) {
    if (file.path().extension() != ".zip") continue;
    std::fstream archive(file.path());
    archive.seekp(5'000'000);
    archive << "flipped";
  }
  AtHome({.data = data}, [](Game& game) {
    game.UntilShows("Update the room");
    game.UntilScene("WelcomeScene");
    EXPECT_FALSE(Manager().NeedsDownload(4));
  });
}

TEST(Versions, NoUpdateInterruptsTheChoiceOfALook) {
  constexpr int kAfterTheHair = 47;
  Player player = Player().Level(30);
  player.Prepare([] { Story::StartAt(kAfterTheHair); });
  AtHome({.data = player}, [](Game& game) {
    game.UntilPopup(kAllPopup);
    UntilClosed(game);
    game.Tap("salonView");
    game.Until("the choice", [&] { return game.Find("ChoicePanel/ok"); });
    Publish(game, 4, 0, kNew);
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen(kAllPopup));
    game.Tap("ChoicePanel/close");
    game.UntilShows("Update the room");
  });
}

TEST(Versions, WhatComesDuringACutsceneWaitsForTheNextScene) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    DownloadArea(game, 4);
    const Cutscene cutscene;
    Publish(game, 4, 0, kNew);
    EXPECT_FALSE(Manager().NeedsDownload(4));
    SwitchTo(game, "Match3Scene");
    EXPECT_TRUE(Manager().NeedsDownload(4));
  });
}

TEST(Versions, APackThatTheStoredListLacksIsStillCheckedAndRenewed) {
  DataFolder data = Player().Level(3).With("BundleLevelDataKey", R"([{"LevelNo":61,"LevelBundleVersion":99}])");
  AtHome({.data = data}, [](Game& game) {
    for (const int level : {61, 81}) Download(game, level, MansionLevelsString);
    const LevelBundleDataContainer published{{{"61-80", 61, kNew}, {"81-100", 81, kNew}}};
    Operator().At("AssetBundle/LevelBundle").Set(published.ToDictionary());
    game.Advance(0.5);
    EXPECT_EQ(Manager().GetTotalPendingDownloadsLevelCount(), 0);
  });
  const auto outdated = [] {
    return std::pair(Bundles::IsOutdated("levels_61-80.standard"), Bundles::IsOutdated("levels_81-100.standard"));
  };
  data.Prepare([] { FakeWeb::Current().Disturb("*levels_*", {.cutOff = true}); });
  AtHome({.data = data}, [&](Game& game) {
    EXPECT_EQ(outdated(), std::pair(false, true));
    EXPECT_TRUE(Manager().isLevelLocallyCached(81)) << "it can be played until the newer one has come";
    EXPECT_EQ(game.Prefs().GetText("BundleLevelDataKey"),
              R"([{"LevelRangeName":"","LevelNo":61,"LevelBundleVersion":99},)"
              R"({"LevelRangeName":"81-100","LevelNo":81,"LevelBundleVersion":99}])");
  });
  AtHome({.data = data}, [&](Game&) { EXPECT_EQ(outdated(), std::pair(false, false)); });
}

TEST(Versions, WhatOnePlayerHasRenewedServesTheNextOneOnTheDevice) {
  const DataFolder data = Player().Level(30).With("UserUniqueIDForDataSave", "57").With("NotificationAllowedLevel", 99);
  AtHome({.data = data}, [](Game& game) {
    game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({"UniqueIDRoot/UniqueIDDoc": {"UniqueIDDocName": 58}})");
    Publish(game, 4, kNew, kNew);
    Operator().At("AssetBundle/LevelBundle").Set(LevelBundleDataContainer{{{"61-80", 61, kNew}}}.ToDictionary());
    DownloadArea(game, 4);
    Download(game, 61, MansionLevelsString);
    SignIn::Begin(game, 1);
    game.Tap("ShareManorQuestion/apart");
    game.Until("he is signed in", [] { return MyLoginManager::IsLoggedIn(); }, 90);
    SignIn::AwaitRestart(game);
  });
  AtHome({.data = data}, [](Game& game) {
    game.Advance(2);
    EXPECT_EQ(game.Prefs().GetText("Login_UserID"), "58");
    EXPECT_FALSE(Manager().NeedsDownload(4));
    EXPECT_THAT(Fetched(game), IsEmpty());
  });
}

TEST(Versions, AnUnreadableListCountsAsAbsent) {
  Play({.data = Player()}, [](Game& game) {
    for (const char* const stored : {"", "  ", "null", "[{", "{}", R"([{"EpisodeNumber":"x"}])"}) {
      game.Prefs().Set("BundleAreaDataKey", stored);
      AreaBundleDataContainer versions{{{"Attic", 5, 1, 1}}};
      versions.LoadData();
      EXPECT_EQ(
          Json::Write(versions.data),
          R"([{"EpisodeName":"Attic","EpisodeNumber":5,"EpisodeVideoBundleVersion":1,"EpisodePrefabBundleVersion":1}])")
          << stored;
    }
  });
}
