#include "engine/draw/Sprite.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/cutscenes/films/FilmPlayer.h"
#include "game/ports/MansionPort.h"
#include "game/ports/StoryPort.h"
#include "game/ports/TutorialPort.h"
#include "game/startup/delivery/bundles/EpisodeAssetBundleResource.h"
#include "game/startup/delivery/bundles/IBundleRefreshable.h"
#include "game/startup/delivery/bundles/ResetQuestAfterDataReload.h"
#include "tests/game/startup/delivery/Delivery.h"

using enum DownloadStringType;

namespace {

// Replaces the parts of the game that the cache of areas talks to, and writes down what it tells them.
struct Neighbours : Tracked, MansionPort, StoryPort, TutorialPort, IBundleRefreshable {
  Neighbours() {
    MansionPort::StandIn(this);
    StoryPort::StandIn(this);
    TutorialPort::StandIn(this);
    GameDelegates::onActiveAreaDownloaded.Add(this, [this] { Note("active"); });
    GameDelegates::onAnyAreaDownloaded.Add(this, [this] { Note("any"); });
  }
  void Note(std::string_view word) { heard += Concat(word, " "); }

  std::optional<int> ShownEpisode() const override { return shown; }
  int GetActiveQuest() const override { return quest; }
  bool IsStoryOver() const override { return isStoryOver; }
  bool IsFirstQuestOfGivenQuestIDArea(int) const override { return isFirstQuest; }
  void RemoveFromViewSetter(int area) override { Note(Concat("forget", area)); }
  void OpenEpisodeRoom(int area) override { Note(Concat("open", area)); }
  void RefreshAndReloadAssetBundleDatas() override { Note("refresh"); }
  void HoldQuestSaves() override { Note("holdQuests"); }
  void HoldSaves() override { Note("holdTutorials"); }
  void ReinitQuests() override { Note("quests"); }
  void ReInit() override { Note("tutorials"); }
  void RefreshCutsceneCollection() override { Note("cutscenes"); }

  int shown = 3;
  int quest = 31;
  bool isFirstQuest = false;
  bool isStoryOver = false;
  std::string heard;
};

}  // namespace

TEST(AreaCache, AnAreaIsUnderWayFromItsVideoUntilItsOwnBundle) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    EXPECT_THAT(Download(game, 4, StoryVideoID), ElementsAre(ResultData::Success));
    EXPECT_TRUE(Manager().IsEpisodeDownloadRunning(4));
    EXPECT_EQ(Manager().GetTotalPendingDownloadsAreaCount(), 1);
    EXPECT_FALSE(Bundles::Find("makeoverepisodeStartVideo4"));
    EXPECT_THAT(Download(game, 4, Area_OR_EpisodeID), ElementsAre(ResultData::Success));
    EXPECT_FALSE(Manager().IsEpisodeDownloadRunning(4));
    EXPECT_THAT(Download(game, 6, Area_OR_EpisodeID), ElementsAre(ResultData::Failed));

    SwitchTo(game, "Match3Scene");
    EXPECT_FALSE(Bundles::Find("makeoverepisode4"));
  });
}

TEST(AreaCache, TemplatesAndPicturesOutliveTheirBundles) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    DownloadArea(game, 4);
    DownloadArea(game, 5);
    game.Advance(3.1);
    EXPECT_FALSE(Bundles::Find("makeoverepisode4"));

    game.Prefs().Set("ActiveAreaNo", 5);
    EXPECT_EQ(Cache().GetTaskImageDirectFromBundle("june-hair")->name, "task/june-hair");
    EXPECT_EQ(Cache().GetTaskImageDirectFromBundle("samir-wash")->name, "task/samir-wash");
    EXPECT_FALSE(Cache().GetTaskImageDirectFromBundle("samir"));
    EXPECT_EQ(Cache().GetEpisodeImageDirectFromBundle(57)->name, "episode/attic");
    EXPECT_FALSE(EpisodeAssetBundleResource::Instance);
    EXPECT_TRUE(Cache().allBundleAreasCached.at(4)->Spawn<EpisodeAssetBundleResource>()->GetTaskImage("samir-wash"));
  });
}

TEST(AreaCache, ANewAreaTakesThePlaceOfItsPlaceholder) {
  struct Case {
    int shown;
    bool isFirstQuest;
    const char* heard;
    int quest = 31;
    bool isStoryOver = false;
  };
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    game.Prefs().Set("ActiveAreaNo", 4);
    for (const Case& row : {Case{3, false, "forget4 open4 refresh active any "},
                            {3, true, "active any "},
                            {4, false, "any "},
                            {3, false, "active any ", -1},
                            {3, false, "forget4 open4 refresh active any ", -1, true}}) {
      Bundles::ClearAll();
      Cache().ResetData();
      Neighbours neighbours;
      neighbours.shown = row.shown;
      neighbours.isFirstQuest = row.isFirstQuest;
      neighbours.quest = row.quest;
      neighbours.isStoryOver = row.isStoryOver;
      Cache().AddInterfaceToList(&neighbours);
      Cache().AddInterfaceToList(&neighbours);
      DownloadArea(game, 4);
      EXPECT_EQ(neighbours.heard, row.heard);
    }

    // The player visits an earlier room, and the room after the story's arrives.
    const Neighbours neighbours;
    DownloadArea(game, 5);
    EXPECT_EQ(neighbours.heard, "any ");
  });
}

TEST(AreaCache, WhoeverAsksForAFilmIsAnsweredOnce) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    EXPECT_THAT(FilmsOf(game, 2, 0), ElementsAre(nullptr));
    EXPECT_THAT(FilmsOf(game, 4, 0), ElementsAre(nullptr));
    DownloadArea(game, 4);
    EXPECT_THAT(FilmsOf(game, 4, 0), ElementsAre(testing::NotNull()));

    Download(game, 5, Area_OR_EpisodeID);
    game.Web().Disturb("*StartVideo5", {.slow = 25});
    EXPECT_THAT(FilmsOf(game, 5, 21), ElementsAre(nullptr));
    EXPECT_THAT(FilmsOf(game, 5, 6), ElementsAre(testing::NotNull()));
    EXPECT_FALSE(Bundles::Find("makeoverepisodeStartVideo5"));
  });
}

TEST(AreaCache, EveryBundledAreaHasAFilmThatPlaysToItsEnd) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    for (const int area : Manager().BundledAreas()) {
      DownloadArea(game, area);
      bool ended = false;
      auto* const film = FilmsOf(game, area, 0).at(0)->Spawn<FilmPlayer>(Scenes::Find("MainCanvas"));
      film->StartPlay({Forever(), [&] { ended = true; }});
      game.Until("the film has ended", [&] { return ended; }, 30);
    }
  });
}

TEST(DataReload, NothingIsSavedUntilTheCopyHasBeenRead) {
  AtHome({.data = Player().Level(3)}, [](Game& game) {
    const Neighbours neighbours;
    ResetQuestAfterDataReload::Instance->ResetDataRelatedToTask();
    game.Advance(0.4);
    EXPECT_EQ(neighbours.heard, "holdQuests holdTutorials ");
    game.Advance(0.2);
    EXPECT_EQ(neighbours.heard, "holdQuests holdTutorials quests tutorials cutscenes ");
  });
}
