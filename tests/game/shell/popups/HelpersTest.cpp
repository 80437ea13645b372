#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/shell/helpers/GameBoosterExchangeHandler.h"
#include "game/shell/helpers/GameExtensions.h"
#include "game/shell/helpers/RoutineHandler.h"
#include "game/shell/settings/GameConfigManager.h"
#include "game/shell/shelf/MainSceneStartAnimationPlayerSystem.h"
#include "game/shell/shelf/OnSelectDetector.h"
#include "game/shell/shelf/SceneObject_Extensions.h"
#include "game/shell/shelf/TweenExtansions.h"
#include "game/shell/widgets/TouchDetectors.h"
#include "tests/game/shell/popups/Stage.h"

namespace {

GameObject& OnCanvas(std::string_view json) {
  return Template::Parse("widget", json)->Spawn(Scenes::Find("MainCanvas"));
}

TEST(Settings, ATextThatDoesNotReadGivesTheDefault) {
  const struct {
    const char* text;
    int asInt;
    float asFloat;
    bool asBool;
  } cases[] = {
      {" 12 ", 12, 12, false}, {"+3", 3, 3, false},       {"1.5", -1, 1.5f, false},        {"0,5", -1, 5, false},
      {"2e2", -1, 200, false}, {"1", 1, 1, false},        {" tRUE", -1, -1, true},         {"", -1, -1, false},
      {"+-1", -1, -1, false},  {"4 cats", -1, -1, false}, {"3000000000", -1, 3e9f, false},
  };
  OnStage([&](Game&, PopupManager&) {
    const GameConfigManager& settings = *GameConfigManager::Instance;
    EXPECT_EQ(settings.GetIntConfiguration("RandomMinLevel", 0), 30);
    EXPECT_EQ(settings.GetListConfiguration<int>("x", {1, 2}), std::vector({1, 2}));
    const auto sheet = Assets::Load<GameConfigs>(GameConfigManager::kPath);
    for (const auto& expected : cases) {
      SCOPED_TRACE(expected.text);
      sheet->Settings.push_back({"x", expected.text});
      sheet->AfterLoad();
      EXPECT_EQ(settings.GetStringConfiguration("x", "default"), expected.text);
      EXPECT_EQ(settings.GetIntConfiguration("x", -1), expected.asInt);
      EXPECT_EQ(settings.GetFloatConfiguration("x", -1), expected.asFloat);
      EXPECT_EQ(settings.GetBoolConfiguration("x", false), expected.asBool);
    }
  });
}

TEST(Amounts, AreShownGrantedAndTakenBack) {
  OnStage([](Game&, PopupManager&) {
    EXPECT_EQ(ItemAmountPair(RewardableItemEnum::Unlimited_Life, 30).AmountDisplayString(), "30m");
    EXPECT_EQ(ItemAmountPair(RewardableItemEnum::Jackpot, 5).AmountDisplayString(), "");
    EXPECT_EQ(RewardDataType(RewardableItemEnum::Unlimited_Propeller, 15).GetAmountString(), "15m");
    for (const Match3BoosterType booster : EnumValues<Match3BoosterType>()) {
      if (booster == Match3BoosterType::None) continue;
      const int before = DataStoreManager::GetAmount(booster);
      GameExtensions::AddInInventory({GameExtensions::ConvertToRewardableItem(booster), 5});
      GameBoosterExchangeHandler().OnRollbackExchange({ExchangeTypeEnum::Booster, int(booster), 2}, 0, 0);
      EXPECT_EQ(DataStoreManager::GetAmount(booster), before + 3) << EnumName(booster);
    }
  });
}

TEST(Motion, JumpFillAndDelayedCall) {
  OnStage([](Game& game, PopupManager&) {
    GameObject& jumper = GameObject::Create("jumper");
    jumper.SetPosition({1, 0, 0});
    TweenExtansions::DOJumpVertical(jumper, {3, 4, 0}, 10, 0, 1);
    Image& bar = *OnCanvas(R"({ "image": { "sprite": "ui/bar", "fill": 0 } })").Get<Image>();
    std::string calls;
    GameExtensions::FillEffectImage(bar, 0.8f, 3, bar, {&bar, [&] { calls += "filled "; }});
    game.Advance(0.5);
    EXPECT_NEAR(jumper.Position().x, 1 + 10 + 0.75f * 2, 0.2f) << "out and back take half of the time each";
    EXPECT_NEAR(jumper.Position().y, 2, 0.1f);
    game.Advance(0.8);
    EXPECT_EQ(jumper.Position(), Vec3(3, 4, 0));
    EXPECT_FLOAT_EQ(bar.Fill(), 0.8f);
    EXPECT_EQ(calls, "");
    game.Advance(2);
    Clock::SetScale(0);
    RoutineHandler::Instance->WaitAndCallAction(0.1f, {&bar, [&] { calls += "waited"; }});
    RoutineHandler::Instance->GetWaitAndCallAction(0.1f, {&bar, [&] { calls += "stopped"; }}).Stop();
    game.Advance(0.2);
    EXPECT_EQ(calls, "filled waited");
  });
}

TEST(Children, AreSortedByDepthThenByFallingName) {
  OnStage([](Game&, PopupManager&) {
    GameObject& parent = GameObject::Create("parent");
    GameObject::Create("far", &parent).SetPosition({0, 0, 2});
    GameObject& deep = GameObject::Create("deep", &GameObject::Create("a", &parent));
    GameObject::Create("b", &parent);
    SceneObject_Extensions::SortChildren(parent);
    EXPECT_EQ(parent.Child(0)->Name() + parent.Child(1)->Name() + parent.Child(2)->Name(), "bafar");
    EXPECT_EQ(SceneObject_Extensions::FindDeepChild(parent, "deep"), &deep);
    EXPECT_EQ(SceneObject_Extensions::FindDeepChild(parent, "a/deep"), &deep);
    EXPECT_FALSE(SceneObject_Extensions::FindDeepChild(parent, "b/deep"));
  });
}

TEST(Buttons, ClickOnceAndComeBackToTheirOwnScale) {
  OnStage([](Game& game, PopupManager&) {
    GameObject& button = OnCanvas(R"({ "from": "button/green", "scale": 2 })");
    game.Tap("widget");
    game.Advance(0.15);
    EXPECT_NEAR(button.LocalScale().x, 1.6f, 0.15f);
    game.Advance(0.5);
    EXPECT_FLOAT_EQ(button.LocalScale().x, 2);
    EXPECT_EQ(Audio::TimesPlayed("ui/button"), 1);
    button.Get<Button>()->OnClick.Add(&button, [&] { button.Destroy(); });
    game.Tap("widget");
    EXPECT_EQ(Audio::TimesPlayed("ui/button"), 2);

    int clicks = 0;
    GameObject& tap = OnCanvas(R"({ "image": "ui/card", "components": { "TapButton": {} } })");
    tap.Get<Button>()->OnClick.Add(&tap, [&] { ++clicks; });
    // Waits until a click can be heard again. Clicks that follow each other more closely play only one sound.
    game.Advance(Audio::RequireClip("ui/button")->gap);
    game.Tap("widget");
    EXPECT_EQ(clicks, 1);
    EXPECT_EQ(Audio::TimesPlayed("ui/button"), 3);
  });
}

TEST(TouchDetectors, TellInsideFromOutside) {
  OnStage([](Game& game, PopupManager&) {
    GameObject& widget = OnCanvas(R"({ "children": [
        { "name": "inner", "image": "ui/card", "size": [200, 200], "components": { "NextElement": {} } } ] })");
    GameObject& inner = *widget.Find("inner");
    std::string heard;
    const auto note = [&](char letter) { return Callback<>{&widget, [&heard, letter] { heard += letter; }}; };
    const auto tap = [&](bool inside) {
      heard.clear();
      inside ? game.Tap("inner") : game.TapAt({20, 20});
      std::ranges::sort(heard);
      return heard;
    };
    widget.Add<OutsideClickButton>().onClick.Add(&widget, note('o'));
    widget.Add<InputTouchDetector>().RegisterTouchAction(&widget, note('t'));
    inner.Add<OnSelectDetector>().OnSelectAction = note('s');
    NextElement& next = *inner.Get<NextElement>();
    for (const char letter : {'a', 'b'}) next.SetCallBack(note(letter));

    EXPECT_EQ(tap(true), "abst");
    next.ClearCallBack();
    EXPECT_EQ(tap(true), "t") << "it is selected already";
    EXPECT_EQ(tap(false), "ot");
  });
}

struct StartAnimation : BaseMainSceneStartAnimation {
  bool CheckForAnimationPlay() override { return wants; }
  void OnPlayAnimation(Callback<> whenOver) override {
    BaseMainSceneStartAnimation::OnPlayAnimation(whenOver);
    played = true;
  }

  bool wants = true;
  bool played = false;
};

TEST(StartAnimations, PlayInTurnUpToTheFirstThatDeclines) {
  OnStage([](Game&, PopupManager&) {
    GameObject& host = GameObject::Create("host");
    auto& chain = host.Add<MainSceneStartAnimationPlayerSystem>();
    for (int count = 0; count < 4; ++count) chain.MainSceneStartAnimations.push_back(&host.Add<StartAnimation>());
    const std::vector<StartAnimation*> animations = host.GetAll<StartAnimation>();
    animations[2]->wants = false;
    bool over = false;
    chain.OnPlayMainSceneStartAnimationSystem({&host, [&] { over = true; }});
    EXPECT_FALSE(animations[1]->played);
    animations[0]->OnAnimationOver();
    EXPECT_TRUE(animations[1]->played && !over);
    animations[1]->OnAnimationOver();
    EXPECT_TRUE(over && !animations[3]->played);
  });
}

}  // namespace
