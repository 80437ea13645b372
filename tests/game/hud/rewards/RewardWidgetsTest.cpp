#include <gtest/gtest.h>

#include "engine/draw/Sprite.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/hud/rewards/data/GenericRewardHolder.h"
#include "game/hud/rewards/movers/ObjJumpManager.h"
#include "game/hud/rewards/movers/RewardsPositionGetter.h"
#include "game/hud/rewards/screens/NextTaskHintBox.h"
#include "game/hud/shelf/CartScreen.h"
#include "game/hud/shelf/Daily100RewardData.h"
#include "game/hud/shelf/ItemMover.h"
#include "game/hud/shelf/LevelSuccessPopup1.h"
#include "game/hud/shelf/RewardCollectionManager.h"
#include "game/hud/shelf/RewardGiver.h"
#include "game/hud/shelf/RewardsArea.h"
#include "game/hud/shelf/RewardsAreaItem.h"
#include "game/hud/shelf/ScoreText.h"
#include "game/hud/shelf/TableCoinCollectTween.h"
#include "game/hud/tweens/UITweenHelper.h"
#include "game/ports/RewardPort.h"
#include "tests/driver/BoardPlay.h"
#include "tests/driver/Player.h"

namespace {

using enum RewardableItemEnum;

void OnStage(const std::function<void(Game&, GameObject&)>& body) {
  Play({.data = Player().Coins(100), .open = "PopupStage"}, [&](Game& game) {
    game.Step(2);
    body(game, *Scenes::Find("MainCanvas"));
  });
}

template <class T>
T& Make(GameObject& canvas, std::string_view json) {
  return *Template::Parse("fixture", json)->Spawn(&canvas).Get<T>();
}

TEST(RewardData, ReadsRewardListsAndSplitsDigits) {
  const GenericRewardHolder holder{{{Coin, 5}, {Mallet, 1}}};
  EXPECT_FALSE(holder.Item(2) || holder.Item(-1));
  EXPECT_EQ(Daily100RewardData(std::span(holder.items).first(1)).singleReward, (RewardStruct{Coin, 5}));
  EXPECT_EQ(Daily100RewardData(holder.items).multipleReward, (std::vector<RewardStruct>{{Coin, 5}, {Mallet, 1}}));
  EXPECT_EQ(ItemMover::DigitArr(0), std::vector{0});
  EXPECT_EQ(ItemMover::DigitArr(-407), (std::vector{-4, 0, -7}));
}

TEST(RewardBubble, StaysOnTheScreenAndClosesByTimeTouchBackKeyOrTurn) {
  OnStage([](Game& game, GameObject& canvas) {
    RewardInfoPopUp& bubble = *GameObject::Spawn("rewards/bubble", &canvas)->Get<RewardInfoPopUp>();
    GameObject& target = *GameObject::Spawn("part/icon", &canvas);
    target.SetLocalPosition({900, -400});
    bubble.OnShowPopUpInformation(std::vector<ItemAmountPair>(5, {Coin, 7}), &target, InfoPopUpLayoutType::HORIZONTAL);
    game.Advance(0.5);
    EXPECT_EQ(std::ranges::count(game.Texts(), "+"), 3);
    const Box box = game.Find("balloon")->Get<Rect>()->WorldBox();
    EXPECT_GT(box.min.y, target.Position().y);
    EXPECT_LT(box.max.x, canvas.Get<Rect>()->WorldBox().max.x);

    game.TapAt({10, 10});
    bubble.OnShowPopUpInformation("Hello", &target, InfoPopUpLayoutType::VERTICAL, {}, false);
    game.TapAt({10, 10});
    game.Advance(2);
    EXPECT_TRUE(game.Shows("Hello"));
    EXPECT_FALSE(game.Shows("+"));
    game.Advance(0.7);
    EXPECT_FALSE(game.Shows("Hello"));

    // The back key closes the window below the bubble. The bubble must go with it.
    bubble.OnShowPopUpInformation("Hello", &target, InfoPopUpLayoutType::VERTICAL);
    game.Advance(0.5);
    game.Back();
    game.Advance(0.3);
    EXPECT_FALSE(game.Shows("Hello"));

    bubble.OnShowPopUpInformation("Hello", &target, InfoPopUpLayoutType::VERTICAL);
    game.Advance(0.5);
    Device::Change(Device::Tablet());
    game.Advance(0.3);
    EXPECT_FALSE(game.Shows("Hello"));
  });
}

TEST(RewardsArea, SortsIntoRowsAndSendsCopiesOff) {
  OnStage([](Game& game, GameObject& canvas) {
    using enum ExchangeTypeEnum;
    RewardsArea& area = *GameObject::Spawn("rewards/area", &canvas)->Get<RewardsArea>();
    const auto values = [&](const char* row) {
      std::vector<int> found;
      for (const RewardsAreaItem* item : area.Object().Find(row)->GetBelow<RewardsAreaItem>())
        found.push_back(item->GetRewardData().Value);
      return found;
    };
    area.Init({{Booster, 2, 30}, {Booster, 1, 35}, {Booster, 3, 40}}, 0);
    EXPECT_EQ(values("one"), (std::vector{40, 35, 30}));
    area.Init({{Score, 1, 80}, {Booster, 5, 20}, {Unlimited, 1, 90}, {Score, 2, 100}}, 0);
    EXPECT_EQ(values("smallTop"), (std::vector{100, 90, 80}));
    EXPECT_TRUE(values("one").empty());
    game.Advance(0.5);
    area.PlayEndAnimation();
    EXPECT_EQ(canvas.GetBelow<RewardsAreaItem>().size(), 8u);
    game.Advance(1.8);
    EXPECT_EQ(canvas.GetBelow<RewardsAreaItem>().size(), 4u);
  });
}

TEST(RewardHelpers, PositionsZigzagAndCountsFollowEachOther) {
  OnStage([](Game& game, GameObject& canvas) {
    GameObject& row =
        Template::Parse("row",
                        R"({ "row": 10, "text": "", "children": [ { "repeat": 3, "name": "s{i}" } ], "components": {
      "RewardsPositionGetter": { "rewardsPositions": ["#s0", "#s1", "#s2"] }, "ScoreText": { "Text": "#" } } })")
            ->Spawn(&canvas);
    const std::vector<Vec3> places = row.Get<RewardsPositionGetter>()->GetRewardsPositions({1, 2}, 5);
    EXPECT_EQ(places, (std::vector{places[0], places[1], places[2], places[1], places[0]}));
    EXPECT_LT(places[0].x, places[1].x);
    EXPECT_NEAR(Distance(places[1], {1, 2}), 0, 0.01);

    row.Get<ScoreText>()->AddValue(100, true);
    row.Get<ScoreText>()->AddValue(20'000'001, true);
    EXPECT_EQ(row.Get<Text>()->Shown(), "100");
    game.Advance(1.6);
    EXPECT_EQ(row.Get<Text>()->Shown(), "20,000,101");
  });
}

TEST(CartScreen, ShowsPlainAmountsAndGrantsNothing) {
  OnStage([](Game& game, GameObject& canvas) {
    GameObject::Spawn("rewards/side-panel", &canvas);
    auto& cart = Make<CartScreen>(canvas, R"({ "from": "rewards/cart", "components": { "CartAnimationPopUp": null,
      "CartScreen": { "m_rewardMovePositions": ["#slot0", "#slot1"], "m_rewardImages": ["#good0", "#good1"],
        "m_doneButton": "#done", "m_imageParent": "#views", "m_imageCollection": "collections/RewardableItems",
        "m_movableItem": "rewards/item", "m_cartAnimator": "#", "m_cartCanvas": "#show" } } })");
    cart.ShowCart({{Unlimited_Propeller, 30}});
    game.Advance(2);
    EXPECT_EQ(game.Text("views"), "30");
    game.Tap("done");
    game.Advance(1.1);
    EXPECT_FALSE(game.Find("done"));
    EXPECT_EQ(DataStoreManager::GetAmount(Unlimited_Propeller), 0);
  });
}

TEST(NextTaskHintBox, ShowsItsQuestThenAnswersAndGoesInRealTime) {
  OnStage([](Game& game, GameObject& canvas) {
    const Ref<NextTaskHintBox> box = &Make<NextTaskHintBox>(canvas, R"({ "from": "row/plain", "icon": "item/coin",
      "components": { "NextTaskHintBox": { "mainObject": "#", "m_taskImage": "#icon", "m_taskText": "#label" } } })");
    int answers = 0;
    const auto fetch = [](NextTaskHintBox::IconReceiver receive) { receive(Sprite::Named("item/star")); };
    Clock::SetScale(0);
    box->Initialize({{"Claim", {&canvas, fetch}}}, {3, 3}, {&canvas, [&] { ++answers; }});
    game.Step(85);
    EXPECT_EQ(box->Object().Find("label")->Get<Text>()->Shown(), "Claim");
    EXPECT_EQ(answers, 0);
    game.Step(10);
    EXPECT_EQ(answers, 1);
    EXPECT_FALSE(box);
  });
}

TEST(ItemMover, BothFlightsLandOnTheTargetAndPutTheCoinAway) {
  OnStage([](Game& game, GameObject& canvas) {
    auto& mover = Make<ItemMover>(canvas, R"({ "children": [ { "repeat": 2, "name": "c{i}", "active": false } ],
      "components": { "ItemMover": { "coins": ["#c0", "#c1"], "coinSpawnPosBase": "#" } } })");
    GameObject& coin = *mover.GetRewardItem(Coin);
    EXPECT_NE(mover.GetRewardItem(Coin), &coin);
    EXPECT_EQ(mover.GetRewardItem(Coin), &coin);

    const Vec3 target(3, 2, 0);
    int landings = 0;
    const Callback<> onEnd{&canvas, [&] { landings += Distance(coin.Position(), target) < 0.01f; }};
    mover.MoveItem(ItemToMove::Coin, {}, target, onEnd, 0.5f, 1, 2, Ease::InSine);
    game.Advance(0.6);
    mover.SpawnAndMoveStar(target, onEnd);
    game.Advance(1);
    EXPECT_EQ(landings, 1);
    game.Advance(0.1);
    EXPECT_EQ(landings, 2);
    EXPECT_FALSE(coin.IsActive());
    EXPECT_EQ(coin.LocalScale().x, 1);
  });
}

TEST(RewardHelpers, AButtonBouncesItsLabelFollowsTheCoinsAndItsHooksGrantNothing) {
  OnStage([](Game& game, GameObject& canvas) {
    auto& button =
        Make<Button>(canvas, R"({ "from": "button/green", "name": "buy", "press": "RewardGiver.SuccessPurchase",
      "components": { "ClickAnimation": { "SelectSize": "Size5" }, "UpdateCoinValue": { "m_coinText": "#label" },
        "RewardCollectionManager": {}, "RewardGiver": { "totalRewards": [ { "itemType": "Coin", "amount": 5 } ] } } })");
    button.Click();
    RewardCollectionManager::CartRewardAnimation(button.Object().Get<RewardGiver>()->totalRewards);
    game.Advance(0.1);
    EXPECT_NEAR(button.Object().LocalScale().x, 1.4, 0.1);
    EXPECT_EQ(game.Text("buy"), "100");
    DataStoreManager::SetAmount(Coin, 50);
    DataStoreManager::SetAmount(Star, 3);
    game.Advance(0.6);
    EXPECT_EQ(game.Text("buy"), "150");
    EXPECT_FLOAT_EQ(button.Object().LocalScale().x, 1);
  });
}

TEST(RewardHelpers, FloatingTextsAndJumpsClearThemselvesAway) {
  OnStage([](Game& game, GameObject& canvas) {
    using Type = UITweenHelper::Type;
    auto& jumps = *GameObject::Spawn("rewards/jumps", &canvas)->Get<ObjJumpManager>();
    int answers = 0;
    jumps.JumpTogether({}, {&canvas, [&] { ++answers; }});
    jumps.JumpToInSequence({{{}, {2, 2}, 0.7f, {JumpObjType::Move, 4}, 0.8f}}, {&canvas, [&] { ++answers; }});
    TableCoinCollectTween::Create(&canvas, {}, "+1");
    UITweenHelper::CreateUITextTween(Type::NotSkinnableItem, {}, "+2", 50, 1);
    UITweenHelper::CreateSkinPurchaseTween(Type::SkinPurchase, {}, "+3", 50, 1);
    for (const auto& [seconds, shown] : {std::pair(0.3, true), {1.4, false}}) {
      game.Advance(seconds);
      for (const char* text : {"+1", "+2", "+3", "+4"}) EXPECT_EQ(game.Shows(text), shown) << text;
      EXPECT_EQ(answers, shown ? 1 : 2);
    }
  });
}

TEST(SecondSuccessPopup, ATapDuringTheOpeningPaysOnceAfterIt) {
  OnStage([](Game& game, GameObject&) {
    GameSteps::OpenPopup(game, "LevelSuccessPopup1");
    const Ref<LevelSuccessPopup1> popup = game.Get<LevelSuccessPopup1>();
    popup->Init({}, ExchangeDataBase(ExchangeTypeEnum::Score, 1, 20), ExchangeDataBase(ExchangeTypeEnum::Score, 1, 5),
                true);
    popup->OnPointerClick();
    popup->OnPointerClick();
    game.Until("it has left", [&] { return !popup; });
    EXPECT_EQ(DataStoreManager::GetAmount(Coin), 125);
  });
}

TEST(InALevel, JumpsLandInTurnAndLeavingWarnsOfEventItems) {
  PlayBoard(LevelPicture("r r g r"), [](Board& board) {
    Game& game = board.game;
    bool landed = false;
    const RewardJump jump{{}, {2, 2}, 0.7f, 0.8f, JumpObjType::Move, 5};
    RewardPort::Get().JumpTogether({jump, jump, jump}, {Scenes::Find("MainCanvas"), [&] { landed = true; }}, 0);
    game.Advance(5);
    EXPECT_TRUE(game.Shows("+5"));
    EXPECT_FALSE(landed);
    game.Advance(0.2);
    EXPECT_TRUE(landed);

    GlobalVariable::IsSeasonPassOnGoing = true;
    for (const int streak : {4, 5}) {
      game.Prefs().Set("CurrentWinStreak", streak);
      game.Open("LevelQuitPopup");
      game.Advance(0.5);
      EXPECT_EQ(game.Text("place0"), "+1");
      EXPECT_FALSE(game.Find("place1"));
      EXPECT_EQ(game.Find("streak") != nullptr, streak == 5);
      game.Tap("continue");
      game.Advance(0.5);
    }
  });
}

}  // namespace
