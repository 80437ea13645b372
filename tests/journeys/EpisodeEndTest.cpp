#include <gtest/gtest.h>

#include "engine/draw/Screen.h"
#include "engine/draw/SkeletonView.h"
#include "engine/time/Clock.h"
#include "engine/web/FakeWeb.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/meta/cutscenes/engine/GuestPicture.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/characters/CharacterPages.h"
#include "game/meta/mansion/episodes/MansionEpisodeAbout.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/quests/screens/TaskIntroduceArea.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/meta/quests/story/OwedCompletions.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"
#include "tests/driver/GuestStage.h"
#include "tests/driver/Play.h"
#include "tests/driver/QuickStory.h"

namespace {

using CardState = MansionEpisodeAbout::ButtonState;

constexpr char kEnd[] = "MansionEpisodeCompletePopup";
constexpr char kGiftScreen[] = "RibbonRewardChestScreen";
constexpr int kStartCoins = 100;

int Coins() { return DataStoreManager::GetAmount(RewardableItemEnum::Coin); }
std::string GiftRecordOf(Game& game) { return game.Prefs().GetText(DBKeys::EpisodeCompletedRewardInfos); }

bool HasGiftBox(int index) { return Scenes::Find("gifts")->Find(Concat("box", index))->IsActive(); }

CardState Card(int number) { return Scenes::FindAll<MansionEpisodeAbout>().at(number - 1)->State(); }

void ReachEnd(Game& game, int lastTask) {
  QuickStory::HomeAt(game, lastTask);
  QuickStory::Finish(game, lastTask);
  game.Tap("hud/tasks");
  game.UntilPopup(kEnd);
}

// Moves two gifts of the first episode, so that the fifth task reaches both at once.
void MoveGiftsTogether() {
  auto& entries = MansionEpisodeDataCollection::Load()->episodeList[0].MyEpisodeRewardsData;
  const float reached = QuestTaskController::Instance->EpisodeCompletePercentage;
  entries[0] = {1, reached + 1, {{RewardableItemEnum::Coin, 10}}};
  entries[1] = {2, reached + 2, {{RewardableItemEnum::Coin, 200}}};
  entries[2].RewardPercentageRequired = 50;
}

}  // namespace

TEST(EpisodeEnd, ItsChestIsRecalledAtHome) {
  Play({}, [](Game& game) {
    QuickStory::HomeAt(game, 13);
    QuickStory::Finish(game, 13);
    game.Get<TaskIntroduceArea>()->Run();
    game.UntilShows("A thank-you from your guest!");
    game.Tap("next-task/box");
    game.UntilPopup(kEnd);
  });
}

TEST(EpisodeGifts, EachOpeningOfTheListPaysOneDueGift) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    QuickStory::HomeAt(game, 5);
    MoveGiftsTogether();
    QuickStory::Finish(game, 5);
    game.Tap("hud/tasks");
    game.Until("the bar rises", [] { return Scenes::Find("progress/tip/sparks") != nullptr; });
    game.Tap("TasksPopup/close");
    game.Tap("hud/tasks");
    game.Until("the first is paid", [] { return Coins() > kStartCoins; });
    // The back key must not skip the gift's screen.
    game.Back();
    game.UntilPopup(kGiftScreen);
    EXPECT_FLOAT_EQ(Scenes::Find("gifts/box2")->LocalPosition().x, 332.5f);
    EXPECT_EQ(Coins(), kStartCoins + 10);
    Story::ClaimGifts(game);
    EXPECT_EQ(Coins(), kStartCoins + 10);
    EXPECT_FALSE(HasGiftBox(0));
    game.Tap("TasksPopup/close");
    game.Tap("hud/tasks");
    game.UntilPopup(kGiftScreen);
    Story::ClaimGifts(game);
    EXPECT_EQ(Coins(), kStartCoins + 210);
    EXPECT_EQ(GiftRecordOf(game), R"({"Item1":"1","Item2":[1,2]})");
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    QuickStory::Finish(game, Story::OpenTasks().front());
    Story::OpenList(game);
    game.Advance(4);
    EXPECT_EQ(Coins(), kStartCoins + 210);
  });
}

TEST(EpisodeGifts, OneThatIsCutOffInItsJumpIsKept) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    QuickStory::HomeAt(game, 5);
    MoveGiftsTogether();
    QuickStory::Finish(game, 5);
    game.Tap("hud/tasks");
    game.Until("the gift is recorded", [&] { return !GiftRecordOf(game).empty(); });
    game.Step(2);
    game.Background(1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    EXPECT_EQ(Coins(), kStartCoins + 10);
    EXPECT_EQ(GiftRecordOf(game), R"({"Item1":"1","Item2":[1]})");
  });
}

TEST(EpisodeEnd, TheChestIsGrantedAtOnceAndTheNextEpisodeHasBegun) {
  Play({}, [](Game& game) {
    ReachEnd(game, 13);
    // The chest pays 200 coins, and a gift box that was never opened pays 60.
    EXPECT_EQ(Coins(), kStartCoins + 260);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveAreaNo), 2);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveEpisodeNo), 2);
    EXPECT_EQ(Story::OpenTasks(), std::vector{14});
    EXPECT_EQ(GiftRecordOf(game), "");
    game.Advance(1);
    game.Back();
    game.Advance(3);
    ASSERT_TRUE(game.IsPopupOpen(kEnd));

    const Vec2 done = game.PointOf("done");
    game.TapAt(done);
    const double claimedAt = Clock::Now();
    game.TapAt(done);
    game.Until("the list is back", [&] { return game.IsPopupOpen("TasksPopup"); });
    EXPECT_NEAR(Clock::Now() - claimedAt, 2.25, 0.1);
    EXPECT_TRUE(game.Get<TasksPopup>()->IsOtherTabOpen());

    game.Advance(4.5);
    EXPECT_EQ(Card(1), CardState::Finished);
    EXPECT_TRUE(Scenes::FindAll<MansionEpisodeAbout>().front()->Object().Find("live/eyes/guest"))
        << "dressed as chosen";
    game.Tap("charactersTab");
    const Ref<CharacterPages> album = Scenes::FindAll<CharacterPages>().front();
    for (const bool isOnStage : {true, false}) {
      game.Tap(isOnStage ? "face-maya" : "face-theo");
      game.Advance(0.1);
      EXPECT_EQ(album->Object().Find("mat/window/live")->IsActiveInTree(), isOnStage);
      EXPECT_EQ(album->Object().Find("shadowPage")->IsActiveInTree(), !isOnStage) << "Theo comes with his first task";
    }
    game.Tap("storyTab");
    game.Advance(1);
    EXPECT_EQ(Card(2), CardState::Help);
    EXPECT_EQ(Card(3), CardState::Locked);
    EXPECT_EQ(Card(4), CardState::SideButtonDownload);
    game.Tap("cards/help");
    game.Advance(1);
    EXPECT_TRUE(HasGiftBox(0));
    EXPECT_EQ(Coins(), kStartCoins + 260);
    game.Back();
    game.Tap("hud/play");
  });
}

TEST(EpisodeEnd, WhoHasLeftIsShownAsThePlayerLastDressedHim) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    // The game only draws pictures of its guests if there is a screen.
    ASSERT_TRUE(Screen::Start());
    QuickStory::HomeAt(game, 13);
    const auto look = [&] { return game.Prefs().GetText("GuestPicture_1"); };
    game.Until("the guest is drawn", [&] { return !look().empty(); });
    const auto dress = [&](int outfit) {
      game.Prefs().Set("E_1_T_10", Concat(R"({"E_ID":1,"T_ID":10,"C1":)", outfit, "}"));
      MakeoverEpisodeController::Instance->LoadSavedSpineStates();
      MakeoverEpisodeController::Instance->SaveAllModelToDatabase();
      return look();
    };
    std::string before = dress(2);
    game.Until("and again in another outfit", [&] { return look() != before; });
    before = dress(1);
    MakeoverAllEpisodeManager::Instance->OpenEpisode(2, MakeOverSceneViewType::Room, true);
    game.Until("also when he is left at once", [&] { return look() != before; }, 1);
  });
  Play({.data = data}, [](Game& game) {
    QuickStory::HomeAt(game, 17);
    Story::OpenList(game);
    const auto isKeptShown = [](std::string_view place) {
      return Scenes::Find(Concat(place, "/live/kept")) != nullptr;
    };
    game.Tap("storyTab");
    game.Advance(1);
    EXPECT_TRUE(isKeptShown("cards"));
    game.Tap("charactersTab");
    game.Tap("face-maya");
    game.Advance(0.1);
    EXPECT_TRUE(isKeptShown("face-maya"));
    EXPECT_TRUE(isKeptShown("mat"));
  });
}

TEST(EpisodeEnd, ANewHaircutIsInTheAlbumEvenIfThePlayerFurnishesTheRoomNext) {
  Play({}, [](Game& game) {
    ASSERT_TRUE(Screen::Start());
    GuestStage stage(game);
    stage.Choose("hair", {0});
    stage.Choose("main", {0});
    game.Advance(3);
    const auto look = [&] { return game.Prefs().GetText("GuestPicture_1"); };
    const std::string before = look();
    ASSERT_FALSE(before.empty());
    game.Tap("salonView");
    stage.UntilPanel();
    stage.Pick(0, 2);
    stage.Confirm();
    game.Tap("roomView");
    game.Until("the guest is drawn again", [&] { return look() != before; }, 3);
  });
}

TEST(EpisodeEnd, AColourThatWasOnlyTriedOnIsNotInTheAlbum) {
  Play({}, [](Game& game) {
    ASSERT_TRUE(Screen::Start());
    GuestStage stage(game);
    stage.Choose("hair", {0, 0});
    game.Advance(3);
    const auto look = [&] { return game.Prefs().GetText("GuestPicture_1"); };
    const std::string chosen = look();
    game.Tap("salonView");
    stage.UntilPanel();
    stage.Confirm();
    // The picture is drawn two seconds after OK. By then the panel is open again.
    game.Tap("salonView");
    stage.UntilPanel();
    stage.Pick(1, 2);
    game.Advance(2);
    game.Tap("ChoicePanel/close");
    game.Advance(3);
    EXPECT_EQ(look(), chosen);
  });
}

TEST(EpisodeEnd, AGuestWhoWasDressedOnAnotherDeviceIsNotShownInTheOldClothes) {
  constexpr int kFurniture = 11;
  constexpr int kJewellery = 12;
  Play({}, [](Game& game) {
    ASSERT_TRUE(Screen::Start());
    QuickStory::HomeAt(game, kFurniture);
    const auto isDrawn = [] { return GuestPicture::Of(1) != nullptr; };
    game.Until("the guest is drawn", isDrawn);
    const auto chooseElsewhere = [](int task) {
      FirebaseDatabaseOperations::SyncScrollModelData(Concat("ScrollData_E_1_T_", task), R"({"C1":1})");
    };
    chooseElsewhere(kFurniture);
    EXPECT_TRUE(isDrawn());
    chooseElsewhere(kJewellery);
    EXPECT_FALSE(isDrawn());
  });
}

TEST(EpisodeEnd, AGameThatEndsUnderTheChestKeepsItAndGoesOn) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    ReachEnd(game, 13);
    game.Background(1);
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen(kEnd));
    EXPECT_EQ(Coins(), kStartCoins + 260);
    EXPECT_EQ(Story::OpenTasks(), std::vector{14});
    game.UntilShows("Kept for you!");
    game.UntilShows("Episode complete!");
  });
}

TEST(EpisodeEnd, AGameThatEndsBeforeTheChestBringsItAtTheNextStart) {
  const DataFolder data;
  Play({.data = data}, [](Game& game) {
    QuickStory::HomeAt(game, 13);
    QuickStory::Finish(game, 13);
    game.Tap("hud/tasks");
    game.Until("the last quest is accepted", [&] { return game.Prefs().Has(OwedCompletions::kKey); });
    game.Kill();
  });
  Play({.data = data}, [](Game& game) {
    GameSteps::GoHome(game);
    game.UntilPopup(kEnd);
    EXPECT_EQ(Coins(), kStartCoins + 260);
    // The chest must not have one of the gift boxes' colours.
    EXPECT_EQ(Scenes::Find("pedestal/chest")->Get<SkeletonView>()->Skin(), "default");
    Story::ClaimChest(game);
    EXPECT_EQ(Story::OpenTasks(), std::vector{14});
  });
}

TEST(EpisodeEnd, TheFourthWaitsForItsDownloadAlsoThroughACutLine) {
  Play({}, [](Game& game) {
    ReachEnd(game, 41);
    game.SetOnline(false);
    game.Advance(4);
    game.Tap("done");
    game.Advance(8);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveAreaNo), 4);
    EXPECT_TRUE(Story::OpenTasks().empty());
    EXPECT_EQ(Card(4), CardState::Download);
    game.Tap("cards/download");
    game.Until("it says why not", [&] { return game.Shows("nternet"); });

    game.SetOnline(true);
    game.Advance(5);
    game.Web().Disturb("*makeoverepisode4", {.slow = 1, .cutOff = true});
    game.Tap("cards/download");
    game.Step(2);
    EXPECT_FALSE(game.Find("cards/download"));
    game.Until("it can be tried again", [&] { return game.Find("cards/download") != nullptr; }, 60);
    EXPECT_TRUE(Story::OpenTasks().empty());

    // The player closes the list during the download. When it opens again, the download must still be running.
    game.Web().Calm().Disturb("*makeoverepisode4", {.slow = 6});
    game.Tap("cards/download");
    game.Advance(1);
    game.Back();
    game.Tap("hud/tasks");
    game.Tap("storyTab");
    game.Step(3);
    EXPECT_EQ(Card(4), CardState::DownloadRunning);
    game.Until("it has come", [&] { return game.Find("cards/help") != nullptr; }, 30);
    game.Tap("cards/help");
    game.Advance(1);
    EXPECT_EQ(Story::PayNext(game), 42);
  });
}

TEST(EpisodeEnd, TheLastOneEndsLikeTheOthers) {
  Play({}, [](Game& game) {
    QuickStory::HomeAt(game, 69);
    MyAssetBundleManager::instance->FinishAreaDownload(5);
    game.Until("the attic has come", [] { return MyAssetBundleManager::instance->IsAreaLocallyCached(5); });
    game.Advance(3);
    QuickStory::Finish(game, 69);
    Story::ClaimChest(game);
    game.Advance(5);
    EXPECT_EQ(Coins(), kStartCoins + 650);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::ActiveAreaNo), 5);
    EXPECT_EQ(Card(5), CardState::Finished);

    // Episode 4 is finished, but this device hasn't downloaded it.
    EXPECT_EQ(Card(4), CardState::Download);
    const GameObject& card = Scenes::FindAll<MansionEpisodeAbout>().at(3)->Object();
    EXPECT_FALSE(card.Find("portrait/picture")->IsActive()) << "the guest as he came";
    // The download fails after the list has been closed and opened again.
    game.Web().Disturb("*makeoverepisode4", {.slow = 6, .cutOff = true});
    game.Tap("cards/download");
    game.Advance(1);
    game.Back();
    game.Tap("hud/tasks");
    game.Tap("storyTab");
    game.Advance(0.5);
    EXPECT_EQ(Card(4), CardState::DownloadRunning);
    game.Until("it can be tried again", [] { return Card(4) == CardState::Download; }, 20);
    game.Web().Calm();
    game.Tap("cards/download");
    game.Until("it can be visited", [] { return Card(4) == CardState::Finished; });
    game.Back();
    game.Tap("hud/play");
  });
}

TEST(EpisodeEnd, AnEmptyChestCanBeClaimed) {
  Play({}, [](Game& game) {
    QuickStory::HomeAt(game, 13);
    MansionEpisodeDataCollection::Load()->episodeList[0].MyEpisodeRewardsData.clear();
    QuickStory::Finish(game, 13);
    Story::ClaimChest(game);
    EXPECT_EQ(Story::OpenTasks(), std::vector{14});
  });
}
