#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/json/Json.h"
#include "game/ports/MansionPort.h"
#include "game/startup/delivery/versions/BundleDataContainer.h"
#include "tests/game/startup/delivery/Delivery.h"

using enum DownloadStringType;

namespace {

struct Cutscene : Tracked, MansionPort {
  Cutscene() { StandIn(this); }
  bool IsAnyCutsceneRunning() const override { return true; }
};

DocumentClient& Operator() { return CloudServices::Current().OtherClient(std::nullopt); }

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
    Publish(game, 4, 2, 2);
    EXPECT_TRUE(game.Shows("Update the room"));
    EXPECT_EQ(game.Prefs().GetText("UpdatedAreaDataKey"), "[4]");
    EXPECT_FALSE(Cache().allBundleAreasCached.contains(4));

    game.UntilScene("WelcomeScene");
    std::vector<std::string> bundles = Fetched(game);
    // The new start asks for the player's level file, and for the events' files.
    std::erase(bundles, "LevelData/A/Level3.json");
    std::erase_if(bundles, [](const std::string& name) { return name.starts_with("a/"); });
    EXPECT_THAT(bundles, ElementsAre("makeoverepisodeStartVideo4", "makeoverepisode4"));
    EXPECT_EQ(game.Prefs().GetText("UpdatedAreaDataKey"), "[]");
    Manor::PassStartScreen(game);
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
    Publish(game, 4, 2, 1);
    Publish(game, 5, 0, 2);
    EXPECT_FALSE(game.IsPopupOpen(kAllPopup));
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4));
    EXPECT_TRUE(IsCached("makeoverepisode4") && IsCached("makeoverepisodeStartVideo5"));
    EXPECT_FALSE(IsCached("makeoverepisode5") || IsCached("makeoverepisodeStartVideo4"));
  });
}

TEST(Versions, WhatComesDuringACutsceneWaitsForTheNextScene) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    DownloadArea(game, 4);
    const Cutscene cutscene;
    Publish(game, 4, 1, 2);
    EXPECT_TRUE(Manager().IsAreaLocallyCached(4));
    SwitchTo(game, "Match3Scene");
    EXPECT_FALSE(Manager().IsAreaLocallyCached(4));
  });
}

TEST(Versions, APackThatTheStoredListLacksIsStillChecked) {
  const DataFolder data = Player().Level(3).With("BundleLevelDataKey", R"([{"LevelNo":61,"LevelBundleVersion":3}])");
  AtHome({.data = data}, [](Game& game) {
    for (const int level : {61, 81}) Download(game, level, MansionLevelsString);
    const LevelBundleDataContainer published{{{"61-80", 61, 3}, {"81-100", 81, 2}}};
    Operator().At("AssetBundle/LevelBundle").Set(published.ToDictionary());
    game.Advance(0.5);
    EXPECT_EQ(Manager().GetTotalPendingDownloadsLevelCount(), 0);
  });
  AtHome({.data = data}, [](Game& game) {
    EXPECT_TRUE(Manager().isLevelLocallyCached(80));
    EXPECT_FALSE(Manager().isLevelLocallyCached(81));
    EXPECT_EQ(game.Prefs().GetText("BundleLevelDataKey"),
              R"([{"LevelRangeName":"","LevelNo":61,"LevelBundleVersion":3},)"
              R"({"LevelRangeName":"81-100","LevelNo":81,"LevelBundleVersion":2}])");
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
