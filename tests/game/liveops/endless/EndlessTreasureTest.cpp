#include <gtest/gtest.h>

#include "engine/device/StandIns.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "engine/web/FakeWeb.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/endless/EndlessTreasureController.h"
#include "game/liveops/endless/EndlessTreasureDataHandler.h"
#include "game/liveops/endless/EndlessTreasureEventStartCheck.h"
#include "game/liveops/endless/SaleOfferCardHandler.h"
#include "game/liveops/endless/TreasurePanelController.h"
#include "game/liveops/framework/eventdata/ABTestingEventsManager.h"
#include "game/liveops/framework/eventdata/EventFileManager.h"
#include "game/ports/EventOffersPort.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/Play.h"
#include "tests/game/liveops/Calendar.h"

namespace {

constexpr char kTreasurePhase[] = "ChefEndlessTreasureEventStatus";
constexpr char kPhaseEnd[] = "ChefEndlessTreasureEventTimerKey";
constexpr char kCardsTaken[] = "totalSaleOfferCollectedRewardCount";
constexpr char kRunStart[] = "ChefEndlessTreasureRunStart";

int ChestCoins(Game& game) { return game.Prefs().GetInt("CoinsStorage"); }

void ReachTreasure(Game& game) { EventPlay::Arrive(game, "EndlessTresureEvent", InMarch(2)); }

void OpenTreasure(Game& game) {
  game.Tap("endlessButton/face");
  game.UntilPopup("EndlessTreasureController");
  game.Advance(1);
}

void UntilCardsRest(Game& game) {
  game.Advance(1);
  game.Until("the cards rest", [] { return !EndlessTreasureController::instance->IsAnimationPlaying(); });
}

// Returns how many coins the first and the last card of the main chain pay.
std::pair<int, int> EndsInCoins() {
  const auto& cards = EndlessTreasureController::instance->ChainOf(SidePanels::MainPanel).treasureOfferCardHandlers;
  return {cards.front()->cardReward[0].amount, cards.back()->cardReward[0].amount};
}

TEST(EndlessTreasure, RunsForFourDaysFromItsLevelAndPausesForSix) {
  Play({.data = Player().Level(31)}, [](Game& game) {
    ReachTreasure(game);
    EXPECT_FALSE(Scenes::Find("endlessButton"));
    EXPECT_FALSE(game.Prefs().Has(kTreasurePhase));
  });
  Play({.data = Player().Level(32).With(kCardsTaken, 7)}, [](Game& game) {
    ReachTreasure(game);
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 0);
    EXPECT_EQ(Scenes::Find("endlessButton/left/time")->Get<Text>()->Shown(), "03d 23h");
    game.Prefs().Set(kCardsTaken, 3);
    const struct {
      DateTime now;
      std::string phase;
      int taken;
      int daysLeft;
    } steps[] = {{InMarch(6, 11, 59), "Running", 3, 0},
                 {InMarch(6, 12, 1), "Finished", 3, 5},
                 {InMarch(12, 12, 0), "Finished", 3, 0},
                 {InMarch(12, 12, 2), "Running", 0, 3}};
    for (const auto& step : steps) {
      game.SetUtc(step.now);
      game.Advance(2);
      EXPECT_EQ(game.Prefs().GetText(kTreasurePhase), step.phase);
      EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), step.taken);
      EXPECT_EQ(GlobalTimerScript::GetTimer(kPhaseEnd).parts.days, step.daysLeft);
      EXPECT_TRUE(Scenes::Find("endlessButton/face"));
      EXPECT_EQ(EventOffersPort::Get().CanOpenEvent("EndlessTreasureController"), step.phase == "Running");
    }
  });
}

TEST(EndlessTreasure, InThePauseTheChainGoesOnWithTheCardsOfItsRun) {
  Play({.data = Player().Level(32).Coins(0).WithAds()}, [](Game& game) {
    ReachTreasure(game);
    OpenTreasure(game);
    game.Tap("CardOffer_0/free");
    UntilCardsRest(game);
    EXPECT_EQ(ChestCoins(game), 20);
    game.SetUtc(InMarch(6, 12, 1));
    game.Advance(2);
    ASSERT_EQ(game.Prefs().GetText(kTreasurePhase), "Finished");
    game.Tap("CardOffer_1/free");
    UntilCardsRest(game);
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 2);
    // The next run begins while the player watches the video. The card must be paid all the same.
    StandIns::AnswerNext("Ads.Show", "earn");
    EndlessTreasureDataHandler::Instance->WatchAdFor(SidePanels::MainPanel);
    game.SetUtc(InMarch(12, 12, 2));
    EndlessTreasureEventStartCheck::instance->EventEnds();
    game.Advance(2);
    if (game.IsPopupOpen("RibbonRewardScreen")) EventPlay::CollectReward(game);
    UntilCardsRest(game);
    EXPECT_EQ(ChestCoins(game), 20 + 20);
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 0);
    EXPECT_EQ(EventPlay::Reported(game, "Endless Treasure", "Event_Start").size(), 2u);
    EXPECT_EQ(EventPlay::Reported(game, "Endless Treasure", "Event_Complete").size(), 1u);
    game.Until("the new run's cards", [&] { return game.Find("CardOffer_0/free"); });
  });
}

TEST(EndlessTreasure, TheCloudCopyBringsItsCardsOnlyWithTheirRun) {
  Play({.data = Player().Level(32)}, [](Game& game) {
    ReachTreasure(game);
    const std::string start = game.Prefs().GetText(kRunStart);
    game.Prefs().Set(kCardsTaken, 9);
    const Fields copy = DataToWriteOnServer::GetGameOtherIntData();
    const auto merged = [&](const std::string& ownStart, int ownCards) {
      game.Prefs().Set(kRunStart, ownStart);
      game.Prefs().Set(kCardsTaken, ownCards);
      LastSync::Forget();
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({copy});
      return std::pair(game.Prefs().GetInt(kCardsTaken), game.Prefs().GetText(kRunStart));
    };
    const auto ticks = [](DateTime moment) { return Concat(moment.Ticks()); };
    EXPECT_EQ(merged(ticks(DateTime()), 0), std::pair(9, start)) << "a new device goes on where the old one was";
    EXPECT_EQ(merged(start, 4), std::pair(9, start));
    EXPECT_EQ(merged(start, 12), std::pair(12, start));
    EXPECT_EQ(merged(ticks(InMarch(3)), 1), std::pair(9, start)) << "he has begun it once more on this device";
    EXPECT_EQ(merged(ticks(InMarch(3)), 11), std::pair(11, start));
    EXPECT_EQ(merged(ticks(InMarch(1)), 4), std::pair(9, ticks(InMarch(1)))) << "he has begun it once more elsewhere";
    EXPECT_EQ(merged(ticks(InMarch(1).AddDays(-10)), 15), std::pair(9, start)) << "the copy is of a later run";
    game.SetUtc(InMarch(14));
    EXPECT_EQ(merged(ticks(InMarch(13)), 1), std::pair(1, ticks(InMarch(13)))) << "the copy is of an earlier run";
    // This device has reached the pause after the run by itself, with fewer cards than the cloud save.
    game.Prefs().Set(kTreasurePhase, "Finished");
    EXPECT_EQ(merged(start, 4).first, 9);
  });
}

// Each device begins the pause when it notices the end of the run. Afterwards the pause ends at the same time on both,
// and both save the same text. Otherwise two open games would answer each other's saves all the time.
TEST(EndlessTreasure, ThePauseThatEndsEarlierHoldsOnBothDevices) {
  Play({.data = Player().Level(32)}, [](Game& game) {
    ReachTreasure(game);
    const auto pause = [&](int day, int cards) {
      game.Prefs().Set(kTreasurePhase, "Finished");
      game.Prefs().Set(kPhaseEnd, Concat(InMarch(day).Ticks()));
      game.Prefs().Set(kCardsTaken, cards);
      return DataToWriteOnServer::GetGameOtherIntData();
    };
    const auto merge = [run = DataToWriteOnServer::GetGameOtherIntData()](const Fields& theirs) {
      LastSync::NoteShares(run);
      FirebaseDatabaseOperations::WriteOnlineDataToLocal({theirs});
      const Fields saved = DataToWriteOnServer::GetGameOtherIntData();
      return saved.at("GameOtherStringDataPrefixLiveEvent_Endless_Treasure").Text();
    };
    const Fields early = pause(12, 2);
    const Fields late = pause(13, 4);
    const std::string joined = merge(early);
    EXPECT_EQ(game.Prefs().GetText(kPhaseEnd), Concat(InMarch(12).Ticks()));
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 4);
    pause(12, 2);
    EXPECT_EQ(merge(late), joined);
    // Earlier versions of the game keep their own pause, even if they have read of the one that ends earlier.
    LastSync::NoteShares(early);
    pause(12, 2);
    FirebaseDatabaseOperations::WriteOnlineDataToLocal({late});
    EXPECT_EQ(game.Prefs().GetText(kPhaseEnd), Concat(InMarch(12).Ticks()));
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 4);
  });
}

TEST(EndlessTreasure, TheCardsFollowTheCounterAlsoWhenItBeginsAnew) {
  Play({.data = Player().Level(32).Coins(0)}, [](Game& game) {
    ReachTreasure(game);
    // Card n of the chain pays 100 + n coins.
    auto& entries = EndlessTreasureDataHandler::Instance->AllDatas[0].AllSaleOfferData;
    entries.assign(10, {});
    for (int n = 0; n < 10; ++n) {
      entries[n].offerIndex = 100 + n;
      entries[n].giveRewards = {{RewardableItemEnum::Coin, 100 + n}};
    }
    entries[4].giveRewards.resize(5, {RewardableItemEnum::Coin, 1});
    game.Prefs().Set(kCardsTaken, 3);
    OpenTreasure(game);
    EXPECT_EQ(EndsInCoins(), std::pair(103, 108));
    game.TapAt(game.PointOf("CardOffer_4/waiting"));
    game.UntilShows("Claim the earlier offers first!");

    const Vec2 front = game.PointOf("CardOffer_3/free");
    for (int tap = 0; tap < 3; ++tap) game.TapAt(front);
    game.Back();
    UntilCardsRest(game);
    EXPECT_EQ(EndsInCoins(), std::pair(104, 109));
    EXPECT_EQ(ChestCoins(game), 103);
    game.TapAt(front);
    EventPlay::CollectReward(game);
    UntilCardsRest(game);
    EXPECT_EQ(ChestCoins(game), 103 + 104 + 4);

    game.Prefs().Set(kCardsTaken, 10);
    game.Advance(2);
    game.TapAt(front);
    UntilCardsRest(game);
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 0);
    EXPECT_EQ(EndsInCoins(), std::pair(100, 105));
  });
}

TEST(EndlessTreasure, FreeAdAndBoughtCardsPayOnceOnTheirOwnChain) {
  const DataFolder data = Player().Level(32).Coins(0).WithAds();
  Play({.data = data}, [](Game& game) {
    StandIns::AnswerAlways("Ads.Show", "earn");
    ReachTreasure(game);
    OpenTreasure(game);
    EXPECT_EQ(game.Text("CardOffer_4/usualPrice"), "$1.48") << "what its bag is worth, beside $0.99";
    game.TapAt(game.PointOf("CardOffer_4/buy"));
    game.Advance(3);
    EXPECT_EQ(StandIns::Count("Purchases.Buy"), 0);
    for (const char* const button : {"CardOffer_0/free", "CardOffer_1/free", "CardOffer_2/watch", "CardOffer_3/free"}) {
      game.TapAt(game.PointOf(button));
      game.Advance(2);
      UntilCardsRest(game);
    }
    EXPECT_EQ(ChestCoins(game), 40);
    game.SetOnline(false);
    game.Tap("CardOffer_4/buy");
    game.UntilPopup("NoInternetPopUp");
    game.Advance(1.5);
    EXPECT_FALSE(game.Shows("Purchase failed")) << "he knows why";
    game.SetOnline(true);
    game.Back();
    game.Advance(1);
    StandIns::AnswerNext("Purchases.Buy", "decline");
    game.Tap("CardOffer_4/buy");
    game.UntilShows("Purchase failed");
    EXPECT_EQ(GameSteps::OpenPopups().back(), "EndlessTreasureController");
    StandIns::AnswerNext("Purchases.Buy", "buy");
    game.Tap("CardOffer_4/buy");
    EndlessTreasureController::instance->SetCurrentPanel(SidePanels::Coin);
    EventPlay::KillOnRewardScreen(game);
  });
  Play({.data = data}, [](Game& game) {
    StandIns::AnswerAlways("Ads.Show", "earn");
    EventPlay::Arrive(game, "EndlessTresureEvent", InMarch(3));
    EXPECT_EQ(ChestCoins(game), 840);
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 5);
    EXPECT_EQ(EndlessTreasureDataHandler::GetCurrenyOfferCount(SidePanels::Coin), 0);
  });
}

TEST(EndlessTreasure, TheServedSheetWinsWhereItsCardIsUsable) {
  Play({.data = Player().Level(32)}, [](Game& game) {
    game.Web().ServeText(Strings::Replace(EventFileManager::ServerUrl(), "{0}/{1}", "a/AllEventRewardFile"),
                         R"([{"SheetName":"EndlessTreasure_MainPanel","Data":[
      {"OfferIndex":0,"OfferType":"free","BundleName":"NoBundle","RewardType":"Coin","RewardAmount":77},
      {"OfferIndex":5,"OfferType":"InAppPurchase","BundleName":"NoBundle","RewardType":"Coin","RewardAmount":9}]}])");
    ReachTreasure(game);
    game.Until("the event file", [] { return ABTestingEventsManager::instance->Isloaded; }, 60);
    OpenTreasure(game);
    EXPECT_EQ(EndsInCoins(), std::pair(77, 50));
  });
}

TEST(EndlessTreasure, WithoutAnAdNetworkAVideoCardIsFree) {
  Play({.data = Player().Level(32)}, [](Game& game) {
    ReachTreasure(game);
    game.Prefs().Set(kCardsTaken, 2);
    OpenTreasure(game);
    game.Tap("CardOffer_2/free");
    UntilCardsRest(game);
    EXPECT_EQ(game.Prefs().GetInt(kCardsTaken), 3);
    EXPECT_EQ(EventPlay::Reported(game, "Endless Treasure", "Target"),
              std::vector<std::string>{"MainPanel_FREE_Target_3"});
  });
}

}  // namespace
