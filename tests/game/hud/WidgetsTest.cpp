#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/events/EventUIButton.h"
#include "game/hud/shelf/AreaObjectSoundManager.h"
#include "game/hud/shelf/AutoCanvasLevelScreen.h"
#include "game/hud/shelf/GiftBoxContainHolder.h"
#include "game/hud/shelf/LevelSuccessClipEvents.h"
#include "game/hud/widgets/LevelSuccessWidgets.h"
#include "game/hud/widgets/RewardBoxes.h"
#include "game/ports/DailyRewardsPort.h"
#include "game/startup/loading/LoadingManager.h"
#include "tests/game/hud/AtTheHud.h"
#include "tests/game/shell/widgets/Stage.h"

namespace {

using enum RewardableItemEnum;

GameObject& Part(GameObject& widget, std::string_view path) { return *widget.Find(path); }

float ScaleAfter(Game& game, double seconds, GameObject& object) {
  game.Advance(seconds);
  return object.LocalScale().x;
}

struct PlayTime final : Tracked, DailyRewardsPort {
  PlayTime() { StandIn(this); }
  int MinutesToNextPlayTimeReward() const override { return minutes; }

  int minutes = 7;
};

TEST(HudWidgets, RewardBoxesListTheirItemsAndGoAway) {
  AtTheHud({.data = Player().Level(3)}, [](Game& game) {
    GameObject& widget = Put(R"({ "components": {
      "GiftBoxContainHolder": { "m_mainBox": "#box",
        "m_imageTextPair": [{ "image": "#slot0", "text": "#amount0" }, { "image": "#slot1", "text": "#amount1" }] },
      "FloatingRewardBoxWithRewards": { "m_rewardBox": "#box",
        "m_imageTextPairs": [{ "image": "#slot0", "text": "#amount0" }, { "image": "#slot1", "text": "#amount1" }] } },
      "children": [ { "name": "box", "scale": 0, "angle": 30, "children": [
        { "name": "slot{i}", "repeat": 2, "image": "", "children": [ { "name": "amount{i}", "text": "" } ] } ] } ] })");
    GameObject& box = Part(widget, "box");
    const std::vector<ItemAmountPair> one{{Coin, 7}};
    const std::vector<ItemAmountPair> tooMany(3, {Coin, 9});
    auto& floating = *widget.Get<FloatingRewardBoxWithRewards>();
    floating.ShowReward(one);
    EXPECT_NEAR(ScaleAfter(game, 1, box), 1, 0.01);
    EXPECT_NEAR(box.LocalAngle(), 0, 0.01);
    EXPECT_TRUE(Part(box, "slot0").Get<Image>()->GetSprite());
    EXPECT_EQ(game.Text("amount0"), "7");
    EXPECT_FALSE(Part(box, "slot1").IsActive());
    floating.ShowReward(one);
    EXPECT_NEAR(ScaleAfter(game, 0.9, box), 1, 0.01);
    EXPECT_NEAR(ScaleAfter(game, 0.8, box), 0, 0.01);

    widget.Get<GiftBoxContainHolder>()->ShowGiftRewardContainer(tooMany, {1, 2, 0}, true);
    EXPECT_NEAR(ScaleAfter(game, 1.9, box), 1, 0.01);
    EXPECT_NEAR(box.Position().y, 2, 0.01);
    EXPECT_EQ(game.Text("amount1"), "9");
    game.Advance(0.2);
    EXPECT_FALSE(box.IsActive() || Part(box, "slot0").IsActive());
  });
}

TEST(HudWidgets, TheBackpackBreathesWhileItIsEnabled) {
  OnStage([](Game& game) {
    GameObject& pack = Put(R"({ "components": { "BoosterBagpackEffects": { "m_time": 1 } } })");
    for (const float scale : {0.8f, 1.f, 0.8f}) EXPECT_NEAR(ScaleAfter(game, 1.05, pack), scale, 0.02);
    pack.SetActive(false);
    EXPECT_NEAR(ScaleAfter(game, 1, pack), 0.8, 0.02);
  });
}

TEST(HudWidgets, TheSuccessWidgetsTellThePlayTimeSlideAndShare) {
  OnStage([](Game& game) {
    PlayTime playTime;
    game.Prefs().Set("Level", 6);
    GameObject& widget = Put(R"({ "components": {
      "HudWidgets::LevelSuccessAnimationComponent": { "Slider": "#" },
      "TweenSlide": { "TargetObjectToSlide": "#coin", "SlideToPos": "#time", "MoveDuration": 0.1 },
      "LevelSuccessPopUpTimeShare": { "m_playtimeObject": "#time", "m_playtimeText": "#time", "m_shareItemBG": "#shade",
        "m_shareItem": "#card", "m_shareCloseButton": "#close" } },
      "children": [ { "name": "time", "text": "", "at": [0, 300] }, { "name": "coin" }, { "name": "card", "scale": 0 },
        { "name": "shade", "group": 0, "active": false },
        { "name": "close", "from": "button/close", "interactable": false,
          "press": "LevelSuccessPopUpTimeShare.ShareClosed" } ] })");
    EXPECT_EQ(Part(widget, "time").Get<Text>()->Shown(), "Next playtime reward in 7 minutes.");
    widget.Get<LevelSuccessPopUpTimeShare>()->ShareButton();
    EXPECT_NEAR(ScaleAfter(game, 0.6, Part(widget, "card")), 1, 0.01);
    EXPECT_NEAR(Part(widget, "shade").Get<Group>()->Alpha(), 0.6, 0.01);
    game.Tap("close");
    EXPECT_NEAR(ScaleAfter(game, 0.6, Part(widget, "card")), 0, 0.01);
    EXPECT_FALSE(Part(widget, "shade").IsActive());

    auto& hooks = *widget.Get<HudWidgets::LevelSuccessAnimationComponent>();
    hooks.StartCharacterEntry();
    hooks.PlayWellDoneSpkMusic();
    hooks.DoCoinTween();
    game.Advance(0.4);
    EXPECT_EQ(Audio::TimesPlayed("level/goals-met"), 1);
    EXPECT_NEAR(Part(widget, "coin").Position().y, Part(widget, "time").Position().y, 0.01);

    playTime.minutes = 0;
    for (const bool active : {false, true}) widget.SetActive(active);
    EXPECT_FALSE(Part(widget, "time").IsActive());
  });
}

TEST(HudWidgets, AnEventButtonUnlocksAndKeepsOnlyItsLastClick) {
  OnStage([](Game& game) {
    GameObject& widget = Put(R"({ "components": { "PlayButtonEventOverlay": { "deliveryEventOverlay": "#mark" },
      "EventUIButton": { "LockedButton": "#locked", "UnlockedButton": "#open", "ClickButton": "#open", "EventKey": "Race" } },
      "children": [ { "name": "mark" }, { "name": "locked" },
        { "name": "holder", "active": false, "children": [ { "name": "open", "from": "button/green", "active": false } ] } ] })");
    game.Step(2);
    EXPECT_FALSE(Part(widget, "mark").IsActive() || Part(widget, "locked").IsActive());
    auto& button = *widget.Get<EventUIButton>();
    std::string clicks;
    for (const char* name : {"first", "last"}) button.SetOnClick({&button, [&clicks, name] { clicks += name; }});
    game.Tap("open");
    EXPECT_EQ(clicks, "last");
    for (const std::string state : {"Yes", "No", "yes"}) {
      game.Prefs().Set("Race", state);
      button.InitMe();
      EXPECT_EQ(button._IsEventActive, state == "Yes");
      EXPECT_EQ(button.IsEventNeverStarted(), state == "yes");
    }
  });
}

TEST(HudWidgets, ATabletsCanvasLiesBetweenMatchingWidthAndHeight) {
  Play({.device = Device::Tablet(), .open = "PopupStage"}, [](Game& game) {
    game.Step(10);
    const auto fixture = Template::Parse("screen", R"({ "components": { "Canvas": {},
      "AutoCanvasLevelScreen": { "MyCanvasScaller": "#", "IsCanvasMatchingAllowed": true } } })");
    GameObject& screen = fixture->Spawn();
    game.Step(2);
    EXPECT_TRUE(AutoCanvasLevelScreen::IsIpad());
    EXPECT_NEAR(screen.Get<Canvas>()->Size().y, 1340, 2);
  });
}

TEST(HudWidgets, AMapObjectPlaysOnlyTheSoundsThatItHas) {
  OnStage([](Game& game) {
    GameObject& object =
        Put(R"({ "components": { "AreaObjectSoundManager": { "audioClips": ["", "board/match1"] } } })");
    for (const int index : {0, 1, 2}) object.Get<AreaObjectSoundManager>()->PlaySound(index);
    game.Step();
    EXPECT_EQ(Audio::TimesPlayed("board/match1"), 1);
  });
}

TEST(HudWidgets, TheBusyIndicatorReturnsTwoSecondsAfterAPurchasesReward) {
  OnStage([](Game& game) {
    GameObject& widget = Put(R"({ "components": { "IAPAnimationListner": { "processObject": "#busy" } },
      "children": [ { "name": "busy" } ] })");
    GameDelegates::RaiseonShopIapRewardAnimationStart();
    GameDelegates::RaiseonShopIapRewardAnimationEnd();
    for (const bool isBack : {false, true}) {
      game.Advance(1.1);
      EXPECT_EQ(Part(widget, "busy").IsActive(), isBack);
    }
    GameDelegates::RaiseonShopIapRewardAnimationEnd();
    widget.Destroy();
    game.Advance(2.1);
  });
}

TEST(HudWidgets, FromLevelThirtyAReturnHomeOpensTheNextLevel) {
  for (const int level : {29, 30}) {
    AtTheHud({.data = Player().Level(level)}, [level](Game& game) {
      EXPECT_FALSE(game.IsPopupOpen("LevelEnterPopup"));
      LoadingManager::Instance->LoadMainScene();
      game.Advance(6);
      EXPECT_EQ(game.IsPopupOpen("LevelEnterPopup"), level == 30) << game.Describe();
    });
  }
}

TEST(HudWidgets, ThatEveryLevelIsWonComesUpOnEachReturnHome) {
  AtTheHud({.data = Player().Level(LevelBeyondTheLast())}, [](Game& game) {
    for (int visit = 0; visit < 2; ++visit) {
      LoadingManager::Instance->LoadMainScene();
      game.Advance(6);
      EXPECT_TRUE(game.IsPopupOpen("ComingSoonLevelPopup"));
    }
  });
}

}  // namespace
