#include "engine/device/Purchases.h"
#include "engine/device/StandIns.h"
#include "engine/device/StoreButton.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/liveops/endless/StaticEndlessTreasureEventTimer.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/services/accounts/cloudsave/OnceOnly.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/TileMatchPlayer.h"
#include "tests/game/liveops/Calendar.h"
#include "tests/game/services/accounts/SharedCloud.h"

namespace {

namespace Treasure = StaticEndlessTreasureEventTimer;

// A product that the player buys shortly before an event's round ends. `coins` is what it must pay after the end, for
// the progress that the player has made in that round.
struct LateCase {
  const char* event;
  DateTime before;
  DateTime after;
  Player player;
  std::vector<std::string> wayToButton;
  std::string button;
  int coins;
};

std::vector<LateCase> LateCases() {
  return {
      {"BoosterHarvestEvent",
       InMarch(7, 23, 55),
       InMarch(8, 0, 5),
       Player().Coins(0).Level(14).With("BoosterHarvestFirstTimePlay", 1).With("HarvestActiveCellID", 8),
       {"harvestButton/face", "premiumTab"},
       "premiumBuy",
       200},
      {"none",
       InMarch(28, 23, 55),
       InMarch(29, 0, 5),
       Player()
           .Coins(0)
           .Level(21)
           .With("SeasonPassActiveID", "RURA#03/01/2027 00:00:00#")
           .With("CoinPassCollectedKeyCount", 2),
       {"passButton/face", "CoinPass", "activate"},
       "buyCoin",
       1000 + 125 + 150 + 60 + 30 + 35},
      {"EndlessTresureEvent",
       InMarch(2),
       InMarch(13),
       Player()
           .Coins(0)
           .Level(32)
           .With(DBKeys::totalSaleOfferCollectedRewardCount, 4)
           .With(Treasure::ChefEndlessTreasureEventStatus, "Running")
           .With(Treasure::ChefEndlessTreasureEventTimerKey, Concat(InMarch(3).Ticks())),
       {"endlessButton/face"},
       "CardOffer_4/buy",
       800},
      {"none",
       InMarch(6, 23, 55),
       InMarch(8),
       Player()
           .Coins(0)
           .Level(35)
           .With(HenryFortune::HenryFortuneFirstTimeOpen, 1)
           .With(HenryFortune::HenryFortuneCurrentLevelProgress, 3),
       {"fortuneButton/face", "coinTab"},
       "buyCoin",
       300 + 400 + 500},
  };
}

TEST(LatePurchases, WhatWasBoughtBeforeTheRoundsEndIsPaidAfterIt) {
  for (const LateCase& one : LateCases()) {
    SCOPED_TRACE(one.button);
    const DataFolder data = one.player;
    const auto coins = [](Game& game) { return game.Prefs().GetInt(DBKeys::CoinStorage); };
    // The player has paid, but the game is killed before it has stored what was bought.
    Play({.data = data}, [&](Game& game) {
      EventPlay::Arrive(game, one.event, one.before);
      for (const std::string& step : one.wayToButton) {
        game.Tap(step);
        game.Advance(1);
      }
      EXPECT_EQ(coins(game), 0);
      game.Find(one.button)->Get<StoreButton>()->OnPurchased.Add(Forever(), [&] { game.Kill(); });
      StandIns::AnswerNext("Purchases.Buy", "buy");
      game.Tap(one.button);
      game.Advance(1);
      ADD_FAILURE() << "still alive";
    });
    Play({.data = data}, [&](Game& game) {
      EventPlay::Arrive(game, one.event, one.after);
      EXPECT_EQ(coins(game), one.coins);
    });
  }
}

// The store reports that nothing was paid. A parent approves the purchase after the round's end, and until then the
// player goes on with that round.
TEST(LatePurchases, WhatIsApprovedAfterTheRoundsEndIsPaidForThatRound) {
  const LateCase harvest = LateCases().front();
  const SharedCloud cloud;
  const PlayOptions phone = cloud.On("phone", SignedIn(harvest.player));
  Play(phone, [&](Game& game) {
    EventPlay::Arrive(game, harvest.event, harvest.before);
    game.Until("the cloud save is read", &OnceOnly::CanSync);
    for (const std::string& step : harvest.wayToButton) {
      game.Tap(step);
      game.Advance(1);
    }
    StandIns::AnswerNext("Purchases.Buy", "decline");
    game.Tap(harvest.button);
    game.UntilShows("Purchase failed");
    game.Prefs().Set(DBKeys::HarvestActiveCellID, 11);
  });
  Play(phone, [&](Game& game) {
    EventPlay::Arrive(game, harvest.event, harvest.after);
    StandIns::AnswerNext("Purchases.Buy", "buy");
    Purchases::Current().Buy("harvest.premium");
    game.Advance(3);
    EXPECT_EQ(game.Prefs().GetInt(DBKeys::CoinStorage), harvest.coins + 300) << "for the tenth cell";
  });
}

TEST(LatePurchases, PurchasesHiddenByAKillAreShownOnTheMainScreen) {
  const struct {
    std::string buy;
    std::function<void(Game&)> open;
  } cases[] = {
      {"buyCafe",
       [](Game& game) {
         game.Tap("passButton/face");
         game.Tap("activate");
       }},
      {"LivesPopup/pack/buy", [](Game& game) { game.Open("LivesPopup"); }},
      {"hamper/buy",
       [](Game& game) {
         tilematch::EnterTileMatch(game, 2);
         game.Tap("shop");
       }},
  };
  for (const auto& one : cases) {
    SCOPED_TRACE(one.buy);
    const DataFolder data = Player().Level(32).Coins(0).Lives(0);
    Play({.data = data}, [&](Game& game) {
      EventPlay::Arrive(game, "none", InMarch(2));
      one.open(game);
      game.Advance(1);
      StandIns::AnswerNext("Purchases.Buy", "buy");
      game.Tap(one.buy);
      game.Until("it is paid", [&] { return game.Prefs().GetInt(DBKeys::CoinStorage) > 0; });
      game.Step(2);
      game.Kill();
    });
    Play({.data = data}, [&](Game& game) {
      game.SetUtc(InMarch(2));
      GameSteps::GoHome(game);
      game.UntilShows("Kept for you!", 30);
    });
  }
}

}  // namespace
