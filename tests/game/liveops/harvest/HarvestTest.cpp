#include <gmock/gmock.h>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/device/System.h"
#include "engine/files/Preferences.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Terms.h"
#include "engine/web/FakeWeb.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/liveops/framework/register/SharedEvents.h"
#include "game/liveops/harvest/HarvestController.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/shelf/HarvestTimerScript.h"
#include "game/ports/EventOffersPort.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/CurrentUserDataManager.h"
#include "game/shell/payouts/Payouts.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"
#include "tools/driver/GameSteps.h"
#include "tools/driver/SignIn.h"

namespace {

using Row = BoosterHarvestType;

Player Farmer(int cell, int candies) {
  return Player()
      .Level(14)
      .Coins(0)
      .With("BoosterHarvestFirstTimePlay", 1)
      .With("HarvestActiveCellID", cell)
      .With("BoosterHarvestCurrentLevelProgress12", candies);
}

int FarmCoins(Game& game) { return game.Prefs().GetInt("CoinsStorage"); }

void OpenFarm(Game& game, int day = 2) {
  EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(day));
  game.Tap("harvestButton/face");
  game.UntilPopup("BoosterHarvestPopUp");
}

void BuyRow(Game& game, const std::string& row) {
  game.Tap(row + "Tab");
  game.Advance(1);
  StandIns::AnswerNext("Purchases.Buy", "buy");
  game.Tap(row + "Buy");
}

TEST(Harvest, AClaimCarriesTheSurplusOverAndPaysOnceWhenTheGameIsKilled) {
  const DataFolder data = Farmer(6, 97);
  Play({.data = data}, [](Game& game) {
    OpenFarm(game);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    OpenFarm(game);
    game.Advance(4);
    EXPECT_EQ(std::pair(HarvestTrack::ActiveCell(), HarvestTrack::Progress()), std::pair(7, 7));
    EXPECT_EQ(FarmCoins(game), 20);
    EXPECT_EQ(game.Text("BoosterHarvestPopUp/bar/label"), "7/100");
    game.Tap("boosterTab");
    game.UntilShows("This one is already open!");

    // The player has gathered more candies on another device.
    game.Prefs().Set(DBKeys::HarvestCurrentProgress, 30);
    GameDelegates::RaiseOnDataSync();
    game.Advance(1);
    EXPECT_EQ(game.Text("BoosterHarvestPopUp/bar/label"), "30/100");
  });
}

TEST(Harvest, CandiesFlyIntoTheBarLeadToTheGrandPrizeAndMondayBeginsAnew) {
  const DataFolder data = Farmer(25, 240);
  Play({.data = data}, [](Game& game) {
    // The harvest also runs on the last days of a month, from the 29th to the 31st.
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(30));
    EXPECT_TRUE(EventOffersPort::Get().CanOpenEvent("BoosterHarvestPopUp"));
    game.Prefs().Set("Level", 100'000);
    EXPECT_FALSE(EventOffersPort::Get().CanOpenEvent("BoosterHarvestPopUp")) << "no level is left to fill it with";
    game.Prefs().Set("Level", 14);
    EXPECT_FALSE(Scenes::FindOne<HarvestTimerScript>(true));
    EXPECT_FALSE(game.Find("harvestButton/mark"));
    EventPlay::EnterLevel(game);
    for (int i = 0; i < 12; ++i) InGameEventsHandler::Instance->DropDestroyedCallbacks(DropItemType::BlueColor);
    LevelRoad::Win(game);
    game.Advance(2);
    game.Tap("LevelSuccessPopup/continue");
    game.UntilShows("240/250", 40);
    game.UntilShows(Concat("+", HarvestTrack::Progress() - 240));
    game.UntilShows("245/250");
    // The bar stops when the cell is full, although the level has brought more candies. They aren't needed: next comes
    // the grand prize, which fills by itself.
    game.UntilShows("250/250");
    game.Advance(4);
    for (int i = 0; i < 3 && !GameSteps::OpenPopups().empty(); ++i, game.Advance(1)) game.Back();
    EXPECT_TRUE(game.Find("harvestButton/mark"));

    const int before = FarmCoins(game);
    game.Tap("harvestButton/face");
    EventPlay::CollectReward(game);
    EventPlay::CollectReward(game);
    game.Advance(3);
    EXPECT_EQ(FarmCoins(game), before + 400);
    EXPECT_EQ(game.Text("BoosterHarvestPopUp/bar/label"), "Finished!");
    game.Tap("BoosterHarvestPopUp/close");
    game.Advance(1);
    EXPECT_FALSE(game.Find("harvestButton/mark"));
  });
  Play({.data = data}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(29).AddDays(7));
    EXPECT_EQ(game.Text("harvestButton/bar/label"), "0/40");
  });
}

TEST(Harvest, ABoughtTrackPaysThePassedCellsAtOnceAndFollowsTheMainOne) {
  const DataFolder data = Farmer(8, 0);
  Play({.data = data}, [](Game& game) {
    OpenFarm(game);
    game.Tap("premiumTab");
    game.Advance(1);
    game.Tap("cell8/cell");
    game.UntilShows("Buy the Premium Harvest");
    game.Tap("boosterTab");
    game.Advance(1);
    BuyRow(game, "premium");
    EventPlay::CollectReward(game);
    game.Advance(3);
    EXPECT_FALSE(game.IsPopupOpen("RibbonRewardScreen"));
    EXPECT_FALSE(game.Find("premiumBuy"));
    EXPECT_EQ(FarmCoins(game), 200);
    EXPECT_EQ(HarvestTrack::ActiveCell(Row::PremiumHarvest), 8);
    game.Prefs().Set("BoosterHarvestCurrentLevelProgress12", 115 + 130);
  });
  Play({.data = data}, [](Game& game) {
    game.Begin();
    Terms::SetLanguage("de");
    OpenFarm(game);
    // Two cells are full. One reward screen pays both for the main track, another one pays both for the bought track.
    for (int claim = 0; claim < 2; ++claim) EventPlay::CollectReward(game);
    EXPECT_EQ(HarvestTrack::ActiveCell(), 10);
    EXPECT_EQ(HarvestTrack::ActiveCell(Row::PremiumHarvest), 10);
    EXPECT_EQ(HarvestTrack::ActiveCell(Row::CoinHarvest), 1);
  });
}

TEST(Harvest, ATrackIsForSaleAsLongAsItWouldPayAnything) {
  Play({.data = Farmer(1, 0)}, [](Game& game) {
    OpenFarm(game, 7);
    const struct {
      int cell, level;
      DateTime now;
      bool isForSale;
    } cases[] = {{1, 14, InMarch(7, 13), true},
                 {1, 100'000, InMarch(7, 13), false},
                 {2, 100'000, InMarch(7, 13), true},
                 {1, 14, InMarch(8, 0, 1), true},
                 {2, 100'000, InMarch(8, 0, 1), false}};
    for (const auto& one : cases) {
      game.SetUtc(one.now);
      game.Prefs().Set("HarvestEndDate", InMarch(8, 0).ToText());
      game.Prefs().Set("HarvestActiveCellID", one.cell);
      game.Prefs().Set("Level", one.level);
      EXPECT_EQ(HarvestTrack::IsWorthBuying(), one.isForSale) << one.cell << " " << one.level;
    }
  });
}

TEST(Harvest, TrackBoughtBeforeALateSyncCountsForTheNewWeek) {
  const SharedCloud cloud;
  Player data = SignedIn(Farmer(8, 41));
  data.With("HarvestEndDate", InMarch(8, 0).ToText());
  Play(cloud.On("phone", data), [](Game& game) {
    // The player's public record doesn't arrive, and last week's harvest isn't paid before that.
    game.Cloud().SetDelay(1000);
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(8, 9));
    EXPECT_EQ(HarvestTrack::ActiveCell(), 8);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Open("BoosterHarvestPopUp");
    BuyRow(game, "premium");
    game.Advance(2);
    EXPECT_EQ(FarmCoins(game), 0) << "last week's cells";
    GameDelegates::RaiseOnUserDataChanged();
    EXPECT_TRUE(HarvestTrack::IsBought(Row::PremiumHarvest));
    EXPECT_EQ(HarvestTrack::ActiveCell(), 1);
  });
}

TEST(Harvest, TheProductDecidesTheTrackWhateverIsOpen) {
  Play({.data = Farmer(3, 0)}, [](Game& game) {
    OpenFarm(game);
    BuyRow(game, "coin");
    HarvestController::Instance->OpenBoosterHarvest();
    EXPECT_FALSE(HarvestTrack::IsBought(Row::CoinHarvest));
    EventPlay::CollectReward(game);
    EXPECT_EQ(HarvestController::Instance->currentOpenHarvest, Row::BoosterHarvest);
    EXPECT_TRUE(HarvestTrack::IsBought(Row::CoinHarvest));
    EXPECT_EQ(FarmCoins(game), 50 + 60);

    // The player buys a track in a level. The next week hasn't begun there yet, so the purchase begins it.
    game.Advance(3);
    game.Tap("BoosterHarvestPopUp/close");
    game.Advance(1);
    EventPlay::EnterLevel(game);
    game.SetUtc(InMarch(9));
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("harvest.premium");
    game.Advance(2);
    EXPECT_TRUE(HarvestTrack::IsBought(Row::PremiumHarvest));
    EXPECT_FALSE(HarvestTrack::IsBought(Row::CoinHarvest));
    EXPECT_EQ(HarvestTrack::ActiveCell(), 1);
  });
}

TEST(Harvest, TheServedSheetWinsInThePanelAndBothHintsOpen) {
  Play({.data = Farmer(1, 5)}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"),
                         R"([{"SheetName":"DishHarvest_MainPanel","Data":[{"Index":1,"RewardCellTarget":5,
                         "HarvestType":"BoosterHarvest","RewardType":"Coin","RewardAmount":77}]}])");
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(2));
    game.Until("the event file", [] { return ABTestingEventsManager::instance->Isloaded; }, 60);
    EXPECT_EQ(game.Text("harvestButton/bar/label"), "5/40");
    game.Tap("harvestButton/face");
    EventPlay::CollectReward(game);
    EXPECT_EQ(FarmCoins(game), 77);

    game.Tap("BoosterHarvestPopUp/help");
    game.UntilPopup("HintBoosterHarvest");
    game.Advance(1);
    game.Back();
    game.Tap("BoosterHarvestPopUp/clock");
    game.UntilShows("3/7/2027");
    EXPECT_TRUE(game.Shows("3/1/2027"));
  });
}

TEST(Harvest, ABoughtTrackMovesToASecondDeviceAndPaysNothingAgain) {
  const SharedCloud cloud;
  const DataFolder phone = SignedIn(Farmer(8, 41));
  const DataFolder tablet = SignedIn(Farmer(1, 45));
  const auto arrive = [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(2));
    game.Until("his record", CurrentUser::IsCurrentUserLoaded, 30);
    game.Advance(2);
    game.Tap("harvestButton/face");
    game.UntilPopup("BoosterHarvestPopUp");
  };
  Play(cloud.On("phone", phone), [&](Game& game) {
    arrive(game);
    BuyRow(game, "premium");
    EventPlay::CollectReward(game);
    game.Advance(1);
    game.Kill();
  });
  Play(cloud.On("tablet", tablet), [&](Game& game) {
    arrive(game);
    const int coins = FarmCoins(game);
    game.Advance(4);
    EXPECT_TRUE(HarvestTrack::IsBought(Row::PremiumHarvest));
    EXPECT_FALSE(HarvestTrack::IsBought(Row::CoinHarvest));
    EXPECT_EQ(HarvestTrack::ActiveCell(Row::PremiumHarvest), 8);
    EXPECT_EQ(game.Text("harvestButton/bar/label"), "41/115");
    EXPECT_EQ(FarmCoins(game), coins);
  });
}

TEST(Harvest, GoesOnWhereItWasForWhoSignsInOnANewDevice) {
  Play({.data = Player().Level(2)}, [](Game& game) {
    GameSteps::GoHome(game);
    // What the player's cloud save and public record bring, before the game restarts.
    game.Prefs().Set("Level", 14);
    game.Prefs().Set("HarvestEndDate", "2026-03-09 00:00:00");
    game.Prefs().Set("HarvestActiveCellID", 3);
    game.Prefs().Set("BoosterHarvestCurrentLevelProgress12", 20);
    // The public record may change again, for example because of the player's team. That must not reset the harvest.
    for (int news = 0; news < 2; ++news) GameDelegates::RaiseOnUserDataChanged();
    EXPECT_EQ(HarvestTrack::ActiveCell(), 3);
    EXPECT_EQ(HarvestTrack::Progress(), 20);
  });
}

// The player's other phone has an earlier version of the game, which stores the harvest only in the public record.
TEST(Harvest, ProgressAndTrackComeFromThePublicRecord) {
  Play({.data = Player().Level(2).Coins(0).With("NotificationAllowedLevel", 99)}, [](Game& game) {
    game.SetUtc(InMarch(3));
    game.Cloud().SeedText(SharedCloud::kHazel).SeedText(R"({ "FBLeaderBoardNew/LeaderBoard/LBData/57": {
        "ID": "57", "DisplayName": "Hazel", "cookingHarvestSaveData": "2027-03-08 00:00:00",
        "HarvestActiveCellID": 8, "HarvestCurrentProgress": 41,
        "BoosterHarvestActiveCellID": 8, "BoosterDishHarvestPurchaseDate": "2027-03-08 00:00:00" } })");
    GameSteps::GoHome(game);
    SignIn::As(game);
    game.Advance(5);
    EXPECT_EQ(std::pair(HarvestTrack::ActiveCell(), HarvestTrack::Progress()), std::pair(8, 41));
    EXPECT_TRUE(HarvestTrack::IsBought(Row::CoinHarvest));
    EXPECT_FALSE(HarvestTrack::BoughtTrackToClaim()) << "its cells would be paid again";
  });
}

// A stored harvest. A week has the number of the day of March that follows it: 15 is the week from the 8th to the 14th.
// `coinWeek` and `premiumWeek` are the weeks for which the tracks were bought, or 0.
struct Harvest {
  bool operator==(const Harvest&) const = default;

  int week = 15;
  int cell = 6;
  int candies = 7;
  int coinCell = 1;
  int coinWeek = 0;
  int premiumCell = 1;
  int premiumWeek = 0;
};

std::ostream& operator<<(std::ostream& out, const Harvest& harvest) {
  return out << Concat("week ", harvest.week, ", cell ", harvest.cell, ", ", harvest.candies, " candies; coin ",
                       harvest.coinCell, " of ", harvest.coinWeek, ", premium ", harvest.premiumCell, " of ",
                       harvest.premiumWeek);
}

std::string WeekText(int end) { return end == 0 ? "" : InMarch(1, 0).AddDays(end - 1).ToText(); }

int WeekIn(const std::string& text) {
  const auto end = DateTime::Parse(text);
  return end ? int((*end - InMarch(1, 0)).TotalDays()) + 1 : 0;
}

void Put(const Harvest& harvest) {
  SPrefs::SetString(DBKeys::HarvestEndDate, WeekText(harvest.week));
  SPrefs::SetInt(DBKeys::HarvestActiveCellID, harvest.cell);
  SPrefs::SetInt(DBKeys::HarvestCurrentProgress, harvest.candies);
  SPrefs::SetInt(DBKeys::CoinHarvestActiveCellID, harvest.coinCell);
  SPrefs::SetString(DBKeys::CoinDishHarvestPurchaseDate, WeekText(harvest.coinWeek));
  SPrefs::SetInt(DBKeys::PremiumHarvestActiveCellID, harvest.premiumCell);
  SPrefs::SetString(DBKeys::PremiumDishHarvestPurchaseDate, WeekText(harvest.premiumWeek));
}

Harvest Stored() {
  return {WeekIn(SPrefs::GetString(DBKeys::HarvestEndDate)),
          HarvestTrack::ActiveCell(),
          HarvestTrack::Progress(),
          HarvestTrack::ActiveCell(Row::CoinHarvest),
          WeekIn(SPrefs::GetString(DBKeys::CoinDishHarvestPurchaseDate)),
          HarvestTrack::ActiveCell(Row::PremiumHarvest),
          WeekIn(SPrefs::GetString(DBKeys::PremiumDishHarvestPurchaseDate))};
}

TEST(Harvest, MergeTakesTheLaterWeekThenTheFurtherProgress) {
  const struct {
    const char* what;
    Harvest own, theirs, joined;
    bool isPaidHere = false;
  } cases[] = {
      {"fewer cells there", {15, 6, 7}, {15, 5, 37}, {15, 6, 7}},
      {"more candies there", {15, 6, 7}, {15, 6, 9}, {15, 6, 9}},
      {"more cells there", {15, 6, 7}, {15, 7, 1}, {15, 7, 1}},
      {"full cells that wait there", {15, 2, 46}, {15, 1, 194}, {15, 1, 194}},
      {"full cells that wait here", {15, 1, 194}, {15, 2, 46}, {15, 1, 194}},
      {"the same, claimed there", {15, 1, 94}, {15, 2, 54}, {15, 2, 54}},
      {"last week there", {15, 6, 7}, {8, 27, 0}, {15, 6, 7}},
      {"last week there, left full, in a drawer", {15, 6, 7}, {8, 1, 400}, {15, 6, 7}, true},
      {"last week here", {8, 6, 7}, {15, 2, 3}, {15, 2, 3}},
      {"last week here, and full", {8, 1, 400}, {15, 2, 3}, {15, 2, 3}, true},
      {"a clock that was ahead there", {15, 6, 7}, {29, 2, 3}, {15, 6, 7}},
      {"a new phone", {0, 1, 0}, {15, 8, 41, 8, 15}, {15, 8, 41, 8, 15}},
      {"bought there", {15, 8, 41}, {15, 8, 41, 8, 15}, {15, 8, 41, 8, 15}},
      {"bought there, played on here", {15, 10, 5}, {15, 8, 41, 8, 15}, {15, 10, 5, 8, 15}},
      {"bought here, played on there", {15, 8, 41, 8, 15}, {15, 10, 5}, {15, 10, 5, 8, 15}},
      {"one bought on each", {15, 8, 41, 8, 15}, {15, 8, 44, 1, 0, 8, 15}, {15, 8, 44, 8, 15, 8, 15}},
      {"bought for this week here, for the last one there",
       {15, 6, 7, 6, 15},
       {8, 9, 0, 9, 8, 9, 8},
       {15, 6, 7, 6, 15}},
      {"bought here with a clock that was ahead", {29, 3, 1, 3, 29}, {15, 6, 7}, {15, 6, 7, 1, 15}},
  };
  Play({.data = Farmer(1, 0)}, [&](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(9));
    // The harvest of the other device arrives in the public record and in the cloud save, in either order.
    const auto hearRecord = [](const Harvest& theirs) {
      LBUserDetail& record = *CurrentUser::User();
      record.cookingHarvestSaveData = WeekText(theirs.week);
      std::tie(record.HarvestActiveCellID, record.HarvestCurrentProgress) = std::pair(theirs.cell, theirs.candies);
      std::tie(record.BoosterHarvestActiveCellID, record.BoosterDishHarvestPurchaseDate) =
          std::pair(theirs.coinCell, WeekText(theirs.coinWeek));
      std::tie(record.SpoonHarvestActiveCellID, record.SpoonDishHarvestPurchaseDate) =
          std::pair(theirs.premiumCell, WeekText(theirs.premiumWeek));
      CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal();
    };
    const auto hearCopy = [](const Harvest& theirs) {
      const Harvest own = Stored();
      Put(theirs);
      const std::string record = SharedEvents::Records(false).at("Booster_Harvest");
      Put(own);
      SharedEvents::Merge("Booster_Harvest", record, "");
    };
    for (const auto& each : cases) {
      for (const bool isRecordFirst : {true, false}) {
        SCOPED_TRACE(Concat(each.what, isRecordFirst ? ", by his record" : ", by his copy"));
        Preferences::Delete(Payouts::Key);
        Put(each.own);
        isRecordFirst ? hearRecord(each.theirs) : hearCopy(each.theirs);
        EXPECT_EQ(Stored(), each.joined);
        EXPECT_EQ(!Payouts::GetUntold().items.empty(), each.isPaidHere);
        const int coins = FarmCoins(game);
        isRecordFirst ? hearCopy(each.theirs) : hearRecord(each.theirs);
        EXPECT_EQ(Stored(), each.joined);
        EXPECT_EQ(FarmCoins(game), coins) << "paid again";
      }
    }
  });
}

TEST(Harvest, OldWeekIsPaidOnlyIfNotesReachBackToIt) {
  Play({.data = Farmer(1, 0)}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(24));
    LBUserDetail& record = *CurrentUser::User();
    // An earlier version of the game forgot payments after eight days. This date tells since when the device remembers
    // them for longer.
    for (const bool isOldVersion : {true, false}) {
      game.Prefs().Set("PaymentsKeptSince", InMarch(isOldVersion ? 16 : 1).ToText());
      record.cookingHarvestSaveData = InMarch(15, 0).ToText();
      std::tie(record.HarvestActiveCellID, record.HarvestCurrentProgress) = std::pair(1, 400);
      Payouts::MarkAllTold();
      CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal();
      EXPECT_EQ(Payouts::GetUntold().items.empty(), isOldVersion);
      EXPECT_EQ(HarvestTrack::Progress(), 0);
    }
  });
}

TEST(Harvest, OldFullWeekIsPaidUnlessTheOtherDeviceKnewIt) {
  Play({.data = Farmer(1, 0)}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(16));
    for (const bool isTold : {true, false}) {
      Preferences::Delete(Payouts::Key);
      Put({.week = -27, .cell = 1, .candies = 400});
      LastSync::NoteShares({{"GameOtherStringDataPrefixLiveEvent_Booster_Harvest",
                             isTold ? SharedEvents::Records(false).at("Booster_Harvest") : ""}});
      LBUserDetail& record = *CurrentUser::User();
      record.cookingHarvestSaveData = WeekText(22);
      std::tie(record.HarvestActiveCellID, record.HarvestCurrentProgress) = std::pair(1, 3);
      CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal();
      EXPECT_EQ(Payouts::GetUntold().items.empty(), isTold);
      EXPECT_EQ(HarvestTrack::Progress(), 3);
    }
  });
}

TEST(Harvest, ATrackBoughtAtTheFirstCellLeavesThePanelFreeAndMondayReportsTheEnd) {
  Play({.data = Farmer(1, 0)}, [](Game& game) {
    EventPlay::Arrive(game, "BoosterHarvestEvent", InMarch(7, 23, 59));
    game.Tap("harvestButton/face");
    game.UntilPopup("BoosterHarvestPopUp");
    BuyRow(game, "coin");
    game.UntilShows("Thank you for your purchase!");
    game.Advance(8);
    EXPECT_TRUE(HarvestTrack::IsBought(Row::CoinHarvest));
    EXPECT_THAT(GameSteps::OpenPopups(), testing::SizeIs(1));
    EXPECT_FALSE(HarvestController::Instance->claimAnimationPlaying);
    System::SetDevelopmentBuild(true);
    HarvestController::Instance->ResetIndex();
    System::SetDevelopmentBuild(false);
    EXPECT_TRUE(game.Find("coinBuy"));

    game.Background(120);
    game.Advance(2);
    EXPECT_EQ(game.Prefs().GetText("HarvestActiveStatus"), "Yes") << "the next week has begun";
    EXPECT_THAT(EventPlay::Reported(game, "Dish Harvest", "Target"), testing::ElementsAre("MainPanel_Complete"));
  });
}

TEST(Harvest, TheCountdownOfAMonthsWeekEndsWithItsSeventhDay) {
  const std::tuple<DateTime, std::string, std::string> cases[] = {
      {InMarch(9), "CookingHarvest", "Yes"},
      {InMarch(21, 23, 59).AddSeconds(45), "DishHarvest", "No"},
      {InMarch(30), "BoosterHarvest", "No"}};
  for (const auto& [now, kind, status] : cases) {
    Play({.data = Farmer(1, 0)}, [&](Game& game) {
      EventPlay::Arrive(game, "BoosterHarvestEvent", now.AddMinutes(-5));
      game.SetUtc(now);
      GameObject::Create("week").Add<HarvestTimerScript>().StartEventTimer();
      // Stops before midnight, when the next calendar week begins.
      game.Advance(14.5);
      EXPECT_EQ(game.Prefs().GetText("ActiveHarvestType"), kind);
      EXPECT_EQ(game.Prefs().GetText("HarvestActiveStatus"), status);
    });
  }
}

}  // namespace
