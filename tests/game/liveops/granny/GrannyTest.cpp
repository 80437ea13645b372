#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "game/core/items/AllEvents.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/granny/GranyMissionHomeButton.h"
#include "game/liveops/granny/GranyMissionPopUp.h"
#include "game/liveops/harvest/HarvestDataFile.h"
#include "tests/driver/EventPlay.h"
#include "tests/game/liveops/Calendar.h"

namespace {

void ExpectGrannyState(Game& game, int step, int progress, int coins) {
  EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentLevel), step);
  EXPECT_EQ(game.Prefs().GetInt(DBKeys::GranyMissionCurrentProgress), progress);
  EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), coins);
}

TEST(GrannysMission, UnlocksCountsAWonLevelAndPaysItsStepOnce) {
  const DataFolder data = Player().Level(21);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(1));
    EXPECT_FALSE(game.Find("granny/face"));
    game.Prefs().Set(DBKeys::Level, 23);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(1));
    game.Tap("granny/face");
    game.UntilShows("Collect 20 red sweets");
    EXPECT_TRUE(game.Prefs().Has("CookingHarvestStartKey"));
    game.TapText("Continue");
    game.UntilPopup("LevelEnterPopup");
    EventPlay::EnterLevel(game);
    for (int piece = 0; piece < 25; ++piece)
      InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::RedColor);
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilScene("MainScene", 30);
    game.UntilShows("+25", 30);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(2));
    game.Prefs().Set(DBKeys::CoinStorage, 0);
    EXPECT_TRUE(game.Find("granny/mark"));
    EXPECT_TRUE(InGameEventsHandler::Instance->OutlastsALoss(AllEvents::Grannys_Mission)) << "the step is full";
    InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::RedColor);
    EXPECT_EQ(InGameEventsHandler::Instance->PendingProgress(AllEvents::Grannys_Mission), 0) << "no sweet fits in";
    game.Tap("granny/face");
    game.UntilShows("20/20");
    game.TapText("Claim");
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(8));
    ExpectGrannyState(game, 1, 0, 20);
    EXPECT_FALSE(game.Find("granny/mark"));
    EXPECT_FALSE(InGameEventsHandler::Instance->OutlastsALoss(AllEvents::Grannys_Mission));
    game.Tap("granny/face");
    game.UntilShows("Collect 30 blue sweets");
  });
}

TEST(GrannysMission, TheLastStepStoresTheGrandPrizeTooAndBeginsAgain) {
  const DataFolder data = Player()
                              .Level(23)
                              .Coins(0)
                              .With(DBKeys::GranyMissionCurrentLevel, 40)
                              .With(DBKeys::GranyMissionCurrentProgress, 999);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(1));
    game.Tap("granny/face");
    game.UntilShows("Step 24 of 24");
    game.Advance(1);
    const Vec2 claim = game.PointOf("GranyMissionPopUp/continue");
    game.TapAt(claim);
    game.TapAt(claim);
    game.UntilPopup("RibbonRewardScreen");
    ExpectGrannyState(game, 0, 0, 1150);
    game.Advance(2);
    game.Tap("RibbonRewardScreen/done");
    game.UntilPopup("RibbonRewardChestScreen");
    EventPlay::CollectReward(game);
    game.UntilPopup("LevelEnterPopup");
    ExpectGrannyState(game, 0, 0, 1150);
    EXPECT_EQ(EventPlay::Reported(game, "Cooking Harvest", "Target"), std::vector<std::string>(2, "Target_23"));
    EXPECT_TRUE(GranyMissionPopUp::IsStartEntryAlreadyAdded() && GranyMissionPopUp::IsCompleteEntryAlreadyAdded());
    EXPECT_EQ(InGameEventsHandler::Instance->CountedPiece(AllEvents::Grannys_Mission), DropItemType::RedColor);
  });
}

TEST(GrannysMission, AJarThatWaitsAfterTheEndIsPaidAndLeadsToNoLevel) {
  const DataFolder data = Player().Level(23).Coins(0).With(DBKeys::GranyMissionCurrentProgress, 25);
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(4));
    game.Tap("granny/face");
    game.TapText("Claim");
    EventPlay::CollectReward(game);
    game.Advance(3);
    EXPECT_FALSE(game.Find("GranyMissionPopUp"));
    EXPECT_FALSE(game.Find("LevelEnterPopup"));
    ExpectGrannyState(game, 1, 0, 20);
    const GameObject& button = GranyMissionHomeButton::instance->Object();
    EXPECT_FALSE(button.Find("piece")->IsActive()) << "she asks for nothing";
    EXPECT_EQ(button.Find("filled")->Get<Image>()->Fill(), 0);
  });
}

TEST(GrannysMission, CookingHarvestCellsUseItsServerTable) {
  Play({.data = Player().Level(23)}, [](Game& game) {
    EventPlay::Arrive(game, "none", InMarch(1));
    const HarvestDataFile::HarvestData cell(3, 7, MyHarvestType(1));
    EXPECT_EQ(cell._RewardCellTarget(), 7);
    GranyMissionHomeButton::instance->OpenGrannyMission();
    game.UntilPopup("GranyMissionPopUp");
    // The content server has no sheet for this event.
    EXPECT_FALSE(GranyMissionPopUp::instance->IsABTestingDataLoaded);
    const DishHarvestSheetData served{.Index = 3, .RewardCellTarget = 9, .rewardList = {{RewardableItemEnum::Coin, 5}}};
    GranyMissionPopUp::instance->_ABTestingdata.list = {{SidePanels::MainPanel, {served}},
                                                        {SidePanels::Coin, {served}}};
    EXPECT_EQ(cell._RewardCellTarget(), 9);
    EXPECT_EQ(cell._NormalRewardData(), served.rewardList);
    EXPECT_TRUE(cell._CoinRewardData().empty());
  });
}

}  // namespace
