#include <gtest/gtest.h>

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/panels/HudHideShowController.h"
#include "game/hud/rewards/screens/CartAnimationPopUp.h"
#include "game/hud/rewards/screens/RibbonRewardChestScreen.h"
#include "game/hud/rewards/screens/RibbonRewardScreen.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/shelf/RewardsArea.h"
#include "game/ports/RewardPort.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/LevelRoad.h"
#include "tests/driver/Play.h"
#include "tests/driver/Player.h"

namespace {

using enum RewardableItemEnum;
using Side = SidePanelPopUp;

constexpr int kCoins = 100;

struct Tally : Tracked {
  Callback<> Action() {
    return {this, [this] { ++runs; }};
  }
  int runs = 0;
};

int Wallet(RewardableItemEnum kind) { return DataStoreManager::GetAmount(kind); }
GameObject& Part(Game& game, const char* path) { return *game.Get<Side>()->Object().Find(path); }
std::string Counter(Game& game, const char* name) { return Part(game, name).Find("amount")->Get<Text>()->Shown(); }
bool IsDoneUsable(Game& game) { return game.Find("done")->Get<Button>()->IsInteractable(); }

void AtHome(const std::function<void(Game&)>& body, DataFolder data = Player().Coins(kCoins)) {
  Play({.data = data}, [&](Game& game) {
    GameSteps::GoHome(game);
    game.Advance(2);
    body(game);
  });
}

TEST(SidePanel, AGrantSurvivesAKillBeforeItIsCollected) {
  const DataFolder data = Player().Coins(kCoins);
  AtHome(
      [](Game& game) {
        RewardPort::Get().MoveItemInScreen({{Coin, 500}, {Unlimited_Propeller, 30}}, {}, "", false);
        EXPECT_EQ(Wallet(Coin), 600);
        game.Step();
        game.Kill();
      },
      data);
  AtHome(
      [](Game&) {
        EXPECT_EQ(Wallet(Coin), 600);
        EXPECT_NEAR(Wallet(Unlimited_Propeller), 30, 1);
      },
      data);
}

TEST(SidePanel, TheRibbonShowsThenCountsUpThenAnswersOnce) {
  AtHome([](Game& game) {
    Tally done;
    Side::MoveItemInScreen({{Coin, 500}, {Unlimited_Propeller, 30}}, done.Action(), "", true);
    game.Advance(0.7);
    EXPECT_FALSE(IsDoneUsable(game));
    game.Advance(0.2);
    EXPECT_TRUE(IsDoneUsable(game));
    EXPECT_TRUE(game.Shows("500") && game.Shows("30m"));
    game.Back();
    ASSERT_TRUE(game.IsPopupOpen("RibbonRewardScreen"));

    game.Find("done")->Get<Button>()->Click();
    EXPECT_EQ(Counter(game, "coinPanel"), "100");
    game.Advance(2);
    EXPECT_EQ(Counter(game, "coinPanel"), "600");
    EXPECT_TRUE(Counter(game, "propellersStock").ends_with("m"));
    EXPECT_EQ(done.runs, 0);
    game.Advance(0.2);
    EXPECT_EQ(done.runs, 1);
    game.Advance(1);
    EXPECT_FALSE(game.IsPopupOpen("RibbonRewardScreen"));
    EXPECT_FALSE(Part(game, "panels").IsActive());
    EXPECT_EQ(done.runs, 1);
    EXPECT_EQ(Wallet(Coin), 600);

    Side::MoveItemInScreen({{Coin, 1}}, done.Action());
    game.Advance(1);
    game.Tap("done");
    game.Advance(0.6);
    EXPECT_EQ(done.runs, 1);
    game.Back();
    game.Step(2);
    EXPECT_EQ(done.runs, 1) << "the back key hurries nothing";
    game.Advance(3);

    game.Open("Shop_PopUp");
    game.Advance(1);
    Side::MoveItemInScreen({{Coin, 1}}, done.Action());
    game.Advance(1);
    game.Tap("done");
    game.Advance(1.05);
    EXPECT_FALSE(game.IsPopupOpen("RibbonRewardScreen")) << "coins that land in the window's purse are not waited for";
    game.TapAt(game.PointOf("Shop_PopUp/close"));
    game.Advance(0.5);
    EXPECT_FALSE(game.IsPopupOpen("Shop_PopUp")) << "the bright window took no press";
  });
}

TEST(SidePanel, AnAdDoublesOneRewardOnceAndLeavesTheCallersListAlone) {
  AtHome([](Game& game) {
    LevelRoad::Ads ads;
    const auto collect = [&] {
      game.Tap("done");
      game.Advance(3);
    };
    Side::Pairs wheelSlot{{Coin, 250}};
    Side::MoveItemInScreen(wheelSlot, {}, "", true);
    game.Tap("double");
    game.Advance(1);
    game.Get<RibbonRewardScreen>()->GiveAdWatchReward();
    EXPECT_EQ(Wallet(Coin), 600);
    EXPECT_EQ(game.Text("views"), "500");
    EXPECT_FALSE(game.Find("double"));
    collect();
    EXPECT_EQ(Counter(game, "coinPanel"), "600");

    Side::MoveItemInScreen(wheelSlot, {}, "", false);
    game.Advance(1);
    EXPECT_EQ(Wallet(Coin), 850);
    EXPECT_FALSE(game.Find("double"));
    collect();
    Side::MoveItemInScreen({{Coin, 1}, {Mallet, 1}}, {}, "", true);
    game.Advance(1);
    EXPECT_FALSE(game.Find("double"));
  });
}

using Request = void (*)(const Side::Pairs&, Callback<>);
constexpr Request kRequests[] = {
    [](const Side::Pairs& pairs, Callback<> action) { Side::MoveItemInScreen(pairs, action); },
    [](const Side::Pairs& pairs, Callback<> action) { Side::MoveItemInChest(pairs, action); },
    [](const Side::Pairs& pairs, Callback<> action) { Side::MoveItemsInCart(pairs, action); }};

TEST(SidePanel, UnlimitedLivesBeginWithTheClaimIfThePhoneSleptBeforeIt) {
  AtHome([](Game& game) {
    for (const Request request : kRequests) {
      request({{Unlimited_Life, 15}}, {});
      game.Advance(3);
      game.Background(3600);
      game.Tap("done");
      game.Advance(4);
      EXPECT_EQ(Wallet(Unlimited_Life), 15);
      game.Background(3600);
    }
  });
}

// This is how the main screen shows payments that a kill had hidden, and the gift for signing in.
TEST(SidePanel, UnlimitedLivesThatWerePaidEarlierAlsoBeginWithTheClaim) {
  AtHome([](Game& game) {
    DataStoreManager::SetAmount(Unlimited_Life, 15);
    Side::ShowGrantedInChest({{Unlimited_Life, 15}}, {}, {}, ChestBoxColor::RedWood);
    game.Advance(3);
    game.Background(3600);
    game.Tap("done");
    EXPECT_EQ(Wallet(Unlimited_Life), 15);
  });
}

TEST(SidePanel, ASecondRequestIsGrantedAtOnceAndShownAfterTheFirst) {
  AtHome([](Game& game) {
    for (const Request request : kRequests) {
      Tally first, second;
      const int before = Wallet(Coin);
      request({{Coin, 11}}, first.Action());
      request({{Coin, 22}}, second.Action());
      EXPECT_EQ(Wallet(Coin), before + 33);
      game.Advance(2);
      EXPECT_EQ(game.Text("views"), "11");
      game.Tap("done");
      game.Advance(5);
      EXPECT_EQ(std::pair(first.runs, second.runs), std::pair(1, 0));
      EXPECT_EQ(game.Text("views"), "22");
      game.Tap("done");
      game.Advance(3);
      EXPECT_EQ(std::pair(first.runs, second.runs), std::pair(1, 1));
      EXPECT_FALSE(game.Find("done"));
    }
  });
}

TEST(SidePanel, TheHudMakesWayAndTheCountersLeaveTheTitleFree) {
  AtHome([](Game& game) {
    for (const Request request : kRequests) {
      request({{Coin, 5}, {Unlimited_Life, 30}}, {});
      game.Advance(2);
      EXPECT_TRUE(HudHideShowController::Instance->IsAllUIButtonHidden());
      const float titleBottom = game.Find("ribbon")->Get<Rect>()->WorldBox().min.y;
      game.Tap("done");
      game.Advance(0.6);
      EXPECT_LT(Part(game, "heartPanel").Get<Rect>()->WorldBox().max.y, titleBottom);
      game.Advance(3);
      EXPECT_FALSE(HudHideShowController::Instance->IsAllUIButtonHidden());
    }
  });
}

TEST(RewardsArea, TheHudsCountersFlashWhenTheIconsArrive) {
  AtHome([](Game& game) {
    using Type = ExchangeTypeEnum;
    RewardsArea& area = *GameObject::Spawn("rewards/area", Scenes::Find("MainCanvas"))->Get<RewardsArea>();
    area.Init({{Type::Score, 1, 80}, {Type::Score, 2, 1}, {Type::Unlimited, 1, 900}, {Type::Booster, 1, 1}}, 0);
    game.Advance(0.5);
    area.PlayEndAnimation();
    for (const auto& [seconds, flashes] : {std::pair(1.2, false), {0.1, true}, {0.5, false}}) {
      game.Advance(seconds);
      for (const char* counter : {"CoinScoreBar", "StarScoreBar", "LifeScoreBar", "PlayButton"})
        EXPECT_EQ(Scenes::Find(counter)->Find("flash")->IsActive(), flashes) << counter;
    }
  });
}

TEST(SidePanel, NothingToShowAnswersAtOnce) {
  AtHome([](Game& game) {
    Tally done;
    for (const Request request : kRequests) request({}, done.Action());
    PopupManager::Instance->Show<RibbonRewardScreen>()->ShowScreen({}, done.Action(), "", true);
    PopupManager::Instance->Show<RibbonRewardChestScreen>()->ShowChest({}, done.Action(), "", ChestBoxColor::RedWood);
    EXPECT_EQ(done.runs, 5);
    game.Advance(1);
    EXPECT_FALSE(game.Find("done"));
  });
}

TEST(SidePanel, TwoPanelsOrNoneGrantOnce) {
  AtHome([](Game& game) {
    GameObject& first = game.Get<Side>()->Object();
    GameObject& second = *GameObject::Spawn("rewards/side-panel", first.Parent());
    Side::MoveItemInSidePanel({Coin, 5}, {});
    EXPECT_EQ(Wallet(Coin), kCoins + 5);
    first.SetActive(false);
    second.SetActive(false);
    Tally done;
    for (const Request request : kRequests) request({{Coin, 5}}, done.Action());
    Side::MoveItemOutSidePanel({Coin, -1}, {}, 1, done.Action());
    EXPECT_EQ(Wallet(Coin), kCoins + 19);
    EXPECT_EQ(done.runs, 4);
  });
}

TEST(SidePanel, EachSpendIsDeliveredOnceAlsoWhenCutShort) {
  AtHome([](Game& game) {
    Tally first, second, cut;
    Clock::SetScale(0);
    Side::MoveItemOutSidePanel({Coin, -50}, {}, 1, first.Action());
    EXPECT_EQ(Counter(game, "coinPanel"), "100");
    game.Step(20);
    Side::MoveItemOutSidePanel({Coin, -20}, {}, 1, second.Action());
    game.Step(90);
    EXPECT_EQ(std::pair(first.runs, second.runs), std::pair(1, 1));
    EXPECT_EQ(Counter(game, "coinPanel"), "30");
    Side::MoveItemOutSidePanel({Coin, -5}, {}, 1, cut.Action());
    Side::MoveItemInChest({{Star, 1}}, cut.Action());
    Side::MoveItemInChest({{Star, 1}}, cut.Action());
    game.Get<Side>()->Object().Destroy();
    PopupManager::Instance->HideActivePopup();
    game.Step(90);
    EXPECT_EQ(cut.runs, 3);
  });
}

TEST(SidePanel, APanelThatLeavesDoesNotTakeTheOthersWithIt) {
  AtHome([](Game& game) {
    Side::MoveItemInSidePanel({Unlimited_Life, 10}, {});
    game.Advance(1.5);
    Side::MoveItemInSidePanel({Coin, 10}, {});
    game.Advance(1.5);
    EXPECT_FLOAT_EQ(Part(game, "heartPanel").LocalPosition().x, -250);
    EXPECT_FLOAT_EQ(Part(game, "coinPanel").LocalPosition().x, 285);
    EXPECT_TRUE(Part(game, "coinPanel").IsActiveInTree());
    game.Advance(1.5);
    EXPECT_FALSE(Part(game, "panels").IsActive());

    for (const RewardableItemEnum kind : {Coin, Mallet}) Side::MoveItemInSidePanel({kind, 1}, {});
    EXPECT_EQ(Counter(game, "coinPanel"), "110") << "counted before it has landed";
    game.Advance(1.5);
    EXPECT_EQ(Counter(game, "coinPanel"), "111");
    const auto isCounterSeen = [&] { return Part(game, "coinPanel").Get<Group>()->Alpha() > 0; };
    EXPECT_TRUE(isCounterSeen());
    Side::SetDataForAnimation(true, false, false, false, false, false, true, nullptr);
    EXPECT_FALSE(isCounterSeen()) << "the next coins are counted elsewhere";
  });
}

TEST(SidePanel, ACartShowsPlainAmountsAndWhatLeavesItItsUnit) {
  AtHome([](Game& game) {
    Side::MoveItemsInCart({{Unlimited_Propeller, 30}}, {});
    game.Advance(0.3);
    EXPECT_EQ(game.Text("good0"), "30");
    game.Advance(2);
    EXPECT_EQ(game.Text("views"), "30m");
  });
}

TEST(SidePanel, TheBackKeyDoesNotPassACart) {
  const auto test = [](Game& game) {
    Side::MoveItemsInCart({{Mallet, 1}}, {});
    game.Advance(2);
    game.Back();
    game.Advance(1);
    EXPECT_FALSE(game.Find("GameQuit"));
    game.Tap("done");
    game.Advance(3);
    game.Back();
    game.Advance(1);
    EXPECT_TRUE(game.Find("GameQuit"));
  };
  AtHome(test, Player().Level(3));
}

TEST(SidePanel, ABoxWearsItsColourAndACartWithoutItemsLeavesByItself) {
  AtHome([](Game& game) {
    Tally done;
    game.Get<CartAnimationPopUp>()->ShowCart(done.Action());
    game.Advance(5);
    EXPECT_EQ(done.runs, 1);
    Side::MoveItemInChest({{Mallet, 1}}, {}, "", ChestBoxColor::RGB_Blue);
    game.Advance(1.2);
    EXPECT_EQ(game.Find("RibbonRewardChestScreen")->Find("box")->Get<SkeletonView>()->Skin(), "Box2");
    EXPECT_FALSE(IsDoneUsable(game));
    game.Advance(0.2);
    EXPECT_TRUE(IsDoneUsable(game));
  });
}

}  // namespace
