#include <gtest/gtest.h>

#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/web/FakeWeb.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/eventdata/KindDownloaders.h"
#include "game/liveops/eventdata/RewardTableDownloaders.h"
#include "game/liveops/eventdata/SheetReading.h"
#include "game/liveops/eventdata/TeamQuestDataDownloader.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Play.h"
#include "tests/driver/Player.h"

namespace {

using ItemLines = std::vector<ItemAmountPair>;

ItemAmountPair CoinLine(int amount) { return {RewardableItemEnum::Coin, amount}; }

// Returns a sheet with these rows. The first one pays 1 coin, the second 2 coins, and so on.
std::string CoinSheet(const std::vector<std::string>& heads) {
  std::vector<std::string> rows;
  for (const std::string& head : heads) {
    rows.push_back(Concat("{", head, R"(,"RewardType":"Coin","RewardAmount":)", rows.size() + 1, "}"));
  }
  return "[" + Strings::Join(rows, ",") + "]";
}

TEST(EventSheets, NamesAreReadAsSpelledAsNumbersOrAsUnions) {
  const std::pair<const char*, int> good[] = {
      {"Coin", 8}, {" Coin\n", 8}, {"+99", 99}, {"-1", -1}, {"Mallet, Coin", 9}};
  for (const auto& [text, value] : good) EXPECT_EQ(int(EventsDataDownloader::GetRewardType(text)), value) << text;
  for (const char* const text : {"", "coin", "Coin,", "8x", "+-8", "99999999999"}) {
    EXPECT_THROW(EventsDataDownloader::GetRewardType(text), std::runtime_error) << text;
  }
}

TEST(EventSheets, RowsOfOneRankJoinItsFirstRowAndANewSheetReplacesTheTable) {
  CommonFormatWithTargetDataDownloader steps;
  steps.FetchData("A", CoinSheet({R"("Rank":7)"}));
  steps.FetchData("A", CoinSheet({R"("Rank":3,"Target":10)", R"("Rank":1)", R"("Rank":3,"Target":20)"}));
  ASSERT_EQ(steps._Data.list.size(), 2u);
  EXPECT_EQ(steps._Data.list[0].Rank, 3);
  EXPECT_EQ(steps._Data.list[0].Target, 10);
  EXPECT_EQ(steps._Data.list[0].rewardList, (ItemLines{CoinLine(1), CoinLine(3)}));
}

TEST(EventSheets, PlayTimeStepsAreToldApartByTheirMinutesAcrossGroups) {
  const auto group = [](int minutes) {
    return Concat(R"({"list":[{"index":4,"rewardType":"Coin","rewardAmount":5,"timeInMinutes":)", minutes, "}]}");
  };
  PlayTimeDataDownloader time;
  time.FetchData("A", Concat("[", group(3), ",", group(6), ",", group(3), "]"));
  ASSERT_EQ(time._Data.list.size(), 2u);
  EXPECT_EQ(time._Data.list[0].rewardData.size(), 2u);
  EXPECT_EQ(time._Data.list[0].index, 0);
}

TEST(EventSheets, APassSortsItsRewardsByStepAndTrack) {
  const auto row = [](int index, const char* track) {
    return Concat(R"("Index":)", index, R"(,"SeasonPassState":")", track, '"');
  };
  CookPassDataDownloader pass;
  pass.FetchData("Pass_Coin_Winter", CoinSheet({row(0, "NORMAL"), row(0, "NORMAL"), row(0, "NORMAL")}));
  EXPECT_EQ(pass._Data._PassList.at(0).TargetList.at(0).SeasonPassRewardDatas.at(0).seasonPassRewardType,
            SeasonPassRewardType::GIFTBOX);
  pass.FetchData("Pass_MainPanel", "[]");
  pass.FetchData("Pass_Coin", CoinSheet({row(0, "NORMAL"), row(0, "PURCHASED"), row(1, "NORMAL"), row(0, "NORMAL")}));

  ASSERT_EQ(pass._Data._PassList.size(), 2u);
  const CookPassType& coins = pass._Data._PassList[0];
  EXPECT_EQ(coins.type, SidePanels::Coin);
  ASSERT_EQ(coins.TargetList.size(), 2u);
  const auto& tracks = coins.TargetList[0].SeasonPassRewardDatas;
  ASSERT_EQ(tracks.size(), 2u);
  EXPECT_EQ(tracks[0].reward, (ItemLines{CoinLine(1), CoinLine(4)}));
  EXPECT_EQ(tracks[0].seasonPassRewardType, SeasonPassRewardType::DOUBLE);
  EXPECT_EQ(tracks[1].seasonPassRewardType, SeasonPassRewardType::SINGLE);

  for (const char* const name : {"Pass", "Pass_Gold"}) EXPECT_THROW(pass.FetchData(name, "[]"), std::runtime_error);
  for (const int first : {1, -1}) {
    const std::string sheet = CoinSheet({row(first, "NORMAL"), row(first, "NORMAL")});
    EXPECT_THROW(pass.FetchData("Pass_Booster", sheet), std::runtime_error);
  }
  EXPECT_EQ(pass._Data._PassList.size(), 2u);
}

TEST(EventSheets, TheLaterSheetOfAFortuneTrackHolds) {
  ChefFortuneDataDownloader fortune;
  fortune.FetchData("F_Coin", CoinSheet({R"("ChestNo":0)", R"("ChestNo":1)"}));
  fortune.FetchData("F_Coin", CoinSheet({R"("ChestNo":5,"TargetCapCount":40)", R"("ChestNo":5)"}));
  ASSERT_EQ(fortune._Data.list.size(), 1u);
  ASSERT_EQ(fortune._Data.list[0].list.size(), 1u);
  EXPECT_EQ(fortune._Data.list[0].list[0].TargetCapCount, 40);
}

TEST(EventSheets, HuntsKeepTheirKindAndRowsOfNoKindArePassedOver) {
  WeeklyHuntDataDownloader hunts;
  hunts.FetchData("Any_3", R"([{"dataIndex":0,"huntType":"Picnic"}, {"dataIndex":1},
      {"dataIndex":2,"huntType":"Streak","targetAmount":4,"rewardTypeKey":"Coin","rewardAmount":9}])");
  const HuntDataListType& week = hunts._Data.list.at(0);
  EXPECT_EQ(week.weekIndex, 3);
  ASSERT_EQ(week.dataList.size(), 1u);
  EXPECT_EQ(week.dataList[0].huntType, DailyHuntEnum::Streak);
  EXPECT_EQ(week.dataList[0].targetAmount, 4);
  EXPECT_THROW(hunts.FetchData("Any_three", "[]"), std::runtime_error);
}

template <class T, class Name>
const T& ServedTable(Name event) {
  const T* const table = ABTestingEventsHelper::GetEventData<T>(event);
  if (!table) throw DriverFailure("no table for " + EnumName(event));
  return *table;
}

const CommonEventReward_GoogleSheet* RankTable(EventCalenderName event) {
  return ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(event);
}

void AwaitEventFile(Game& game) {
  const auto& manager = ABTestingEventsManager::instance;
  game.Until("the event file", [&] { return manager && (manager->Isloaded || manager->IsFaulted); }, 600);
  game.Step(2);
}

void ServeRewardFile(Game& game, const std::string& text) {
  game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"), text);
}

std::string FileEntry(const std::string& name, const std::string& rows) {
  return Concat(R"({"SheetName":")", name, R"(","Data":)", rows, "}");
}

// Counts the warnings and errors in the log that contain `word`.
struct ComplaintCount : Tracked {
  explicit ComplaintCount(const std::string& word) {
    Log::OnLine.Add(this, [this, word](LogKind kind, const std::string& line) {
      lines += kind != LogKind::Info && line.find(word) != std::string::npos;
    });
  }

  int lines = 0;
};

TEST(EventData, EveryFamilyComesFromTheContentServerToItsEvent) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    using enum EventCalenderName;
    GameSteps::GoHome(game);
    AwaitEventFile(game);

    EXPECT_EQ(ServedTable<CommonEventReward_GoogleSheet>(CarRace).list.at(2).rewardList, ItemLines{CoinLine(75)});
    EXPECT_EQ(ServedTable<CommonEventReward_WithTarget_GoogleSheet>(TeamTreasure).list.at(1).Target, 150);
    EXPECT_EQ(ServedTable<CookPass_GoogleSheet>(CookPass)._PassList.at(0).TargetList.at(30).PassRewardTarget, 3);
    const auto& card = ServedTable<std::vector<EndlessABTestingTypeClass>>(EndlessTreasure).at(0).list.at(9);
    EXPECT_EQ(card.offerType, SaleOfferCardType::InAppPurchase);
    EXPECT_EQ(card.bundleName, SaleOfferInAppBundleName::small_2);
    EXPECT_EQ(card.giveRewards.size(), 4u);
    EXPECT_EQ(ServedTable<DishHarvestGoogleSheet>(DishHarvest).list.at(0).TargetList.size(), 26u);
    EXPECT_EQ(ServedTable<ChefFortuneEvent_GoogleSheet>(ChefFortune).list.at(0).list.at(2).list.size(), 2u);
    EXPECT_EQ(ServedTable<HuntGoogleSheet>(WeeklyHunt).list.at(0).dataList.size(), 7u);
    const MyHuntDatas& hunts = InGameEventsHandler::GetHuntData();
    for (const HuntData& hunt : hunts.MyHuntData) EXPECT_EQ(hunts.TargetValue(hunt.huntType), hunt.targetAmount);
    const auto& quest = ServedTable<TeamQuestGoogleSheet>(TeamQuest);
    EXPECT_EQ(quest.ChestDataList.at(2).RewardOfChest.size(), 3u);
    EXPECT_EQ(quest.FirstRankRewardsList.at(0), CoinLine(150));
    EXPECT_EQ(quest.TeamQuestSignleQuestDataList.at(4).goal.requiredAmount, 5);
    EXPECT_EQ(quest.QuestGoalList.at(4), EventGoalTarget::LevelWin);
    EXPECT_EQ(ServedTable<EventRewardClassWithOutRank>(ZUR_Events::UpdateVersion).rewardList.size(), 2u);
    EXPECT_EQ(ServedTable<PlayTimeGoogleSheet>(ZUR_Events::Playtime).list.at(7).showInMinutes, 90);
    EXPECT_EQ(ServedTable<SpinnerEvent_GoogleSheet>(ZUR_Events::SpinWheel).list.at(0).list.at(1).rewardPercentage, 28);
    const VIPOfferRewardClass& week = ServedTable<VIPOffer_GoogleSheet>(ZUR_Events::VipOffer).list.at(1);
    EXPECT_EQ(week.offerLastDays, 7);
    EXPECT_EQ(week.onPurchaseRewards.at(0), CoinLine(3500));
    EXPECT_EQ(week.dailyRewards.at(0), CoinLine(100));

    ComplaintCount wrong("Wrong Format: ");
    EXPECT_FALSE(RankTable(LavaQuest) || RankTable(BoosterRush));
    EXPECT_EQ(wrong.lines, 0);
    EXPECT_FALSE(RankTable(CookPass));
    EXPECT_EQ(wrong.lines, 1);
  });
}

TEST(EventData, TheShopSellsThePassOfTheServedSheetWhichAlsoPaysItsLaterDays) {
  const DataFolder data = Player().Level(12).Coins(0);
  const auto serve = [](Game& game) {
    const std::string rows =
        R"([{"offerType":"Monthly","VIPType":"PurchaseRewards","RewardType":"Coin","RewardAmount":777},
            {"offerType":"Monthly","VIPType":"DailyRewards","RewardType":"Coin","RewardAmount":55}])";
    ServeRewardFile(game, "[" + FileEntry("VipOffer", rows) + "]");
    GameSteps::GoHome(game);
  };
  Play({.data = data}, [&](Game& game) {
    serve(game);
    AwaitEventFile(game);
    game.Open("VIPOfferNewPopupController");
    game.UntilShows("777");
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("buy3");
    EventPlay::CollectReward(game);
    EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 777 + 55);
  });
  // Offline, the game gets no sheet, but the pass must go on paying what the player has bought.
  for (const bool isOnline : {true, false}) {
    Play({.data = data, .after = 24 * 3600}, [&](Game& game) {
      game.SetOnline(isOnline);
      isOnline ? serve(game) : GameSteps::GoHome(game);
      game.UntilShows("VIP Daily Rewards");
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), 777 + 55 + (isOnline ? 55 : 2 * 55));
      EventPlay::CollectReward(game);
    });
  }
}

TEST(EventData, WhatTheSheetSellsIsPaidAlsoWhenItsWindowIsGone) {
  Play({.data = Player().Level(64).With("HarvestActiveCellID", 2)}, [](Game& game) {
    const std::string cell = R"([{"Index":1,"HarvestType":"BoosterHarvest","RewardType":"Coin","RewardAmount":777}])";
    const std::string card =
        R"([{"OfferIndex":4,"OfferType":"InAppPurchase","BundleName":"small_1","RewardType":"Coin","RewardAmount":333}])";
    ServeRewardFile(
        game, Concat("[", FileEntry("DishHarvest_Coin", cell), ",", FileEntry("EndlessTreasure_MainPanel", card), "]"));
    GameSteps::GoHome(game);
    AwaitEventFile(game);
    for (const auto& [product, coins] : {std::pair("harvest.coin", 777), {"treasure.main.1", 333}}) {
      const int before = game.Prefs().GetInt("CoinsStorage");
      StandIns::AnswerNext("Purchases.Buy", "buy");
      Purchases::Current().Buy(product);
      game.Advance(1);
      EXPECT_EQ(game.Prefs().GetInt("CoinsStorage"), before + coins) << product;
    }
  });
}

TEST(EventData, AServedHuntChangesTheTargetOfItsOwnWeekAndKind) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    using enum DailyHuntEnum;
    const std::string rows = R"([{"dataIndex":5,"huntType":"Streak","targetAmount":77,"rewardTypeKey":"Coin"}])";
    ServeRewardFile(game, "[" + FileEntry("WeeklyHunt_1", rows) + "]");
    GameSteps::GoHome(game);
    AwaitEventFile(game);
    MyHuntDatas week = InGameEventsHandler::GetHuntData();
    week.MyHuntData = {{{Streak, 4}, {ExtraCombo, 2}}};
    week.weekIndex = 1;
    EXPECT_EQ(week.TargetValue(Streak), 77);
    EXPECT_EQ(week.TargetValue(ExtraCombo), 2);
    week.weekIndex = 0;
    EXPECT_EQ(week.TargetValue(Streak), 4);
  });
}

TEST(EventSheets, ATeamQuestGroupsItsChestsAndKeepsWhatCameBeforeABadRow) {
  TeamQuestDataDownloader quest;
  quest.FetchData("TeamQuest_Other", "no sheet");
  EXPECT_FALSE(quest.HasUsableData());
  quest.FetchData("TeamQuest_ChestData",
                  CoinSheet({R"("GoalToReach":100)", R"("GoalToReach":300)", R"("GoalToReach":100)"}));
  ASSERT_EQ(quest._Data.ChestDataList.size(), 2u);
  EXPECT_EQ(quest._Data.ChestDataList[0].RewardOfChest, (ItemLines{CoinLine(1), CoinLine(3)}));
  const std::string goals = R"([{"TaskTarget":"TNT"},{"TaskTarget":"TNT"},{"TaskTarget":"Picnic"}])";
  EXPECT_THROW(quest.FetchData("TeamQuest_TaskTargetName", goals), std::runtime_error);
  EXPECT_EQ(quest._Data.QuestGoalList, std::vector(2, EventGoalTarget::TNT));
}

TEST(EventData, ASheetThatLeftTheFileComesUnchangedFromTheCacheButNotOffline) {
  const DataFolder data = Player().Level(12);
  const std::string quests = CoinSheet({R"("QuestInfo":"Say \"hi\"\n\\q","TaskTarget":"TNT")"});
  for (const std::string& file : {"[" + FileEntry("TeamQuest_SingleQuestData", quests) + "]", std::string("[]")}) {
    Play({.data = data}, [&](Game& game) {
      ServeRewardFile(game, file);
      AwaitEventFile(game);
      const auto& table = ServedTable<TeamQuestGoogleSheet>(EventCalenderName::TeamQuest);
      EXPECT_EQ(table.TeamQuestSignleQuestDataList.at(0).QuestInfo, "Say \"hi\"\n\\q");
    });
  }
  Play({.data = data}, [](Game& game) {
    game.SetOnline(false);
    AwaitEventFile(game);
    EXPECT_FALSE(ABTestingEventsHelper::GetEventData<TeamQuestGoogleSheet>(EventCalenderName::TeamQuest));
  });
}

TEST(EventData, AnEventOutsideTheCalendarFetchesFromItsLevelOn) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    AwaitEventFile(game);
    for (const int level : {12, 13}) {
      auto& daily = GameObject::Create("daily").Add<DailyRewardDataDownloader>();
      daily.WantOtherEvent = true;
      daily._OtherEventSO.emplace().UnlockedAt = level;
      daily._OtherEventSO->SheetList.emplace_back().associatedWorksheet = "CarRace\n\n";
      game.Step(2);
      EXPECT_EQ(daily.HasUsableData(), level == 12);
      EXPECT_EQ(!daily.FetchedDataList.empty() && daily.FetchedDataList[0].IsParseCompleted, level == 12);
    }
  });
}

TEST(EventData, ABrokenSheetCostsOneLogLineAndOnlyItsOwnEvent) {
  Play({.data = Player().Level(12)}, [](Game& game) {
    using enum EventCalenderName;
    const std::pair<EventCalenderName, std::string> broken[] = {
        {LikeFever, R"({"rows":[]})"},
        {KeyLeague, R"([{"Rank":"first"}])"},
        {LavaQuest, R"([{"Rank":1,"RewardType":"Coin"},{"Rank":2,"RewardType":"Gold"}])"},
        {SpringSeason, "[7]"}};
    std::string file = "[";
    for (const auto& [event, rows] : broken) file += FileEntry(EnumName(event), rows) + ",";
    ServeRewardFile(game, file + FileEntry("CarRace", CoinSheet({R"("Rank":1)"})) + "]");
    game.Prefs().Set(EventsDataDownloader::GetLocalFileName("TeamTournamnet"), std::string(R"([{"Rank":1,"Rew)"));
    ComplaintCount errors("Fetch EventData Error[");
    AwaitEventFile(game);

    EXPECT_EQ(errors.lines, 5);
    for (const auto& [event, rows] : broken) EXPECT_FALSE(RankTable(event)) << rows;
    EXPECT_FALSE(RankTable(TeamTournamnet));
    EXPECT_TRUE(RankTable(CarRace));
  });
}

TEST(EventData, ACutOffEmptyOrNonsensicalFileLeavesTheBuiltInTables) {
  for (const char* const text : {R"([{"SheetName":"CarRace","Data":[{"Rank":1,)", "", "<html>"}) {
    Play({.data = Player().Level(12)}, [&](Game& game) {
      ServeRewardFile(game, text);
      ComplaintCount errors("AllEventRewardFile");
      GameSteps::GoHome(game);
      AwaitEventFile(game);
      EXPECT_EQ(errors.lines, 1) << text;
      EXPECT_FALSE(RankTable(EventCalenderName::CarRace));
    });
  }
}

}  // namespace
