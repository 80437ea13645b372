#include <gmock/gmock.h>

#include "engine/draw/SkeletonView.h"
#include "engine/time/Clock.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/shell/helpers/EventsDisplayOnLevelComplete.h"
#include "game/shell/helpers/LockUnlockAnimation.h"
#include "game/shell/localisation/TextFadeInOutTweenComponent.h"
#include "game/shell/shelf/ContentHeightSetter.h"
#include "game/shell/shelf/ContentSizeFollower.h"
#include "game/shell/shelf/EventComingSoonScript.h"
#include "game/shell/shelf/MaxWidthConstraint.h"
#include "game/shell/shelf/Star_Move.h"
#include "game/shell/shelf/TweenSlide.h"
#include "game/shell/widgets/CheatReporterBtn.h"
#include "game/shell/widgets/ImageFadeInAnimation.h"
#include "game/shell/widgets/LayoutRefresher.h"
#include "tests/game/shell/widgets/Stage.h"

namespace {

float ScaleOf(GameObject& object) { return object.LocalScale().x; }
float AngleOf(GameObject& object) { return object.LocalAngle(); }
float AlphaOf(GameObject& object) { return object.Get<Drawable>()->Alpha(); }
float RedOf(GameObject& object) { return object.Get<Drawable>()->GetColor().r; }
float GreyOf(GameObject& object) { return object.Get<Drawable>()->GetLook("grey"); }
float OffsetOf(GameObject& object) { return object.Get<Image>()->Offset().x; }
float ActivityOf(GameObject& object) { return object.IsActive() ? 1 : 0; }
Vec2 PlaceOf(GameObject& object) { return object.Get<Rect>()->AnchoredPosition(); }

class RefreshCounter final : public Component, public ILayoutRefreshable {
 public:
  void OnRerfeshLayout() override { ++calls; }

  int calls = 0;
};
REGISTER(RefreshCounter);

}  // namespace

TEST(Animators, AutomaticOnesReachTheirExpectedValues) {
  struct Mark {
    double second;
    float value;
  };
  struct Case {
    const char* component;
    float (*read)(GameObject&);
    std::vector<Mark> marks;
  };
  const char* const distort = R"("ScaleDistortAnimation": { "isLoop": true, "distortionTime": 2, "scaleRange": [1, 2],
    "scaleAnimationCurve": [[0, 0], [1, 2, "linear"]], "distortionAnimationCurve": [[0, 0], [1, 2, "linear"]],
    "distortionRange": [0, 0.5], "distortionVariable": "grey", "distortionMaterial": "#" })";
  const Case cases[] = {
      {R"("NotificationAnim": {})", ScaleOf, {{1, 1.2f}, {2, 0.9f}, {2.9, 1.2f}, {5, 0.9f}}},
      {R"("LoveIcon": {})", ScaleOf, {{0.5, 0.8f}, {0.95, 0.1f}, {1.5, 0.8f}}},
      {R"("RotateAround": { "rotationAxis": "Z", "rotationSpeed": 1 })", AngleOf, {{1, 1}, {3, 3}}},
      {R"("RawImageAnimation": { "imag": "#", "moveSpeedForAxis": [0.25, 0] })", OffsetOf, {{2, 0.5f}}},
      {R"("ImageFadeInOutAnimation": { "targetImage": "#", "duration": 2, "initialWait": 1 })",
       AlphaOf,
       {{0.9, 0}, {3, 1}, {5, 0}, {7, 1}}},
      {R"("ColorAnimation": { "_image": "#", "_colorLerpTime": 1, "_colorsToAnimate": ["ink", "white"] })",
       RedOf,
       {{2, 1}, {4, 1}}},
      {R"("AutoOffParticleContainer": { "AllParticles": ["#"], "Duration": 1, "_onEnableCall": true })",
       ActivityOf,
       {{0.9, 1}, {1.1, 0}}},
      {R"("ScaleDistortAnimation": { "scaleRange": [3, 4] })", ScaleOf, {{1, 1}}},
      {distort, ScaleOf, {{0.5, 1.5f}, {1.5, 2}, {2.5, 1.5f}}},
      {distort, GreyOf, {{1.5, 0.75f}}}};
  OnStage([&](Game& game) {
    for (const Case& one : cases) {
      GameObject& object = Put(Concat(R"({ "image": "", "components": { )", one.component, " } }"));
      double now = 0;
      for (const Mark& mark : one.marks) {
        game.Advance(mark.second - std::exchange(now, mark.second));
        EXPECT_NEAR(one.read(object), mark.value, 0.04) << one.component << " at " << now;
      }
      object.Destroy();
    }
  });
}

TEST(Animators, AWandererStaysInItsCircleAlsoWhileTimeStands) {
  OnStage([](Game& game) {
    GameObject& moth =
        Put(R"({ "at": [300, 200], "components": { "RandomMoveInsideCircle": { "circleRadious": 0.5 } } })");
    Clock::SetScale(0);
    float farthest = 0;
    for (int look = 0; look < 20; ++look) {
      game.Step(15);
      farthest = std::max(farthest, Distance(PlaceOf(moth), Vec2(300, 200)) * moth.Scale().x);
    }
    EXPECT_GT(farthest, 0.1f);
    EXPECT_LE(farthest, 0.501f);
  });
}

TEST(Animators, ASkeletonPlaysItsListRoundAndRound) {
  OnStage([](Game& game) {
    GameObject& cat =
        Put(R"({ "components": { "UISpineRandomize": { "SpineObject": "#cat", "Animation": ["wave", "idle"] } },
      "children": [ { "name": "cat", "from": "screens/cat" } ] })");
    const SkeletonView& view = *cat.Find("cat")->Get<SkeletonView>();
    game.Advance(0.2);
    for (const char* const name : {"wave", "idle", "wave"}) {
      EXPECT_EQ(view.Current(0)->Name(), name);
      game.Advance(view.Length(name));
    }
  });
}

TEST(Animators, FlightsAndFadesArrive) {
  OnStage([](Game& game) {
    GameObject& stage = Put(R"({ "image": "", "components": { "ImageFadeInAnimation": {},
      "Star_Move": { "startpos": "#star", "endpos": "#goal" },
      "TweenSlide": { "TargetObjectToSlide": "#coin", "SlideToPos": "#goal", "MoveDuration": 0.5 } },
      "children": [ { "name": "star" }, { "name": "coin" }, { "name": "goal", "at": [400, 0] } ] })");
    GameObject& star = *stage.Find("star");
    bool faded = false;
    stage.Get<Star_Move>()->ClickMe();
    stage.Get<TweenSlide>()->SlideNow();
    stage.Get<ImageFadeInAnimation>()->OnPlayImageFadeAnimation(*stage.Get<Image>(), 0, 0.5f, -1,
                                                                {&stage, [&] { faded = true; }});
    game.Advance(0.2);
    EXPECT_NEAR(PlaceOf(star).y, -45, 6);
    game.Advance(0.5);
    EXPECT_LT(Distance(PlaceOf(star), Vec2(400, 0)), 0.1f);
    EXPECT_LT(Distance(PlaceOf(*stage.Find("coin")), Vec2(400, 0)), 0.1f);
    EXPECT_NEAR(std::remainder(AngleOf(star), 360), 75, 0.1);
    EXPECT_FALSE(faded);
    game.Advance(0.15);
    EXPECT_TRUE(faded);
    EXPECT_FLOAT_EQ(AlphaOf(stage), 0.5f);
  });
}

TEST(ComingSoon, FlashesWhileTimeStandsAndStartsOverWhenAskedAgain) {
  OnStage([](Game& game) {
    Put(R"({ "components": { "EventComingSoonScript": {} } })").Get<EventComingSoonScript>()->On();
    GameObject& panel =
        Put(R"({ "components": { "Group": {}, "EventComingSoonScript": { "MyPanel": "#", "MyCanvasGroup": "#" } } })");
    Clock::SetScale(0);
    for (int call = 0; call < 2; ++call) {
      panel.Get<EventComingSoonScript>()->OpenComingSoonTextAnim();
      EXPECT_EQ(ScaleOf(panel), 0);
      game.Step(48);
      EXPECT_NEAR(ScaleOf(panel), 1, 0.01);
      EXPECT_EQ(panel.Get<Group>()->Alpha(), 1);
    }
    game.Step(24);
    EXPECT_EQ(ScaleOf(panel), 0);
    EXPECT_EQ(panel.Get<Group>()->Alpha(), 0);
  });
}

TEST(Padlock, OpensInTwoSecondsAndLocksAgain) {
  OnStage([](Game& game) {
    GameObject& root = Put(R"({ "components": { "LockUnlockAnimation":
      { "RootObject": "#", "LockImage": "#shut", "UnlockImage": "#open", "UnlockGlowImage": "#glow" } },
      "children": [ { "name": "shut", "image": "" }, { "name": "open", "image": "" }, { "name": "glow", "image": "" } ] })");
    root.Get<LockUnlockAnimation>()->PerformUnlockAnimation();
    game.Advance(0.98);
    EXPECT_NEAR(AlphaOf(*root.Find("shut")), 0, 0.01);
    EXPECT_NEAR(AlphaOf(*root.Find("open")), 1, 0.01);
    game.Advance(0.9);
    EXPECT_EQ(AlphaOf(*root.Find("glow")), 0);
    EXPECT_TRUE(root.IsActive());
    game.Advance(0.2);
    EXPECT_FALSE(root.IsActive());

    bool locked = false;
    root.Get<LockUnlockAnimation>()->PurformLockAnimation({&root, [&] { locked = true; }});
    game.Advance(0.55);
    EXPECT_TRUE(locked && root.IsActive());
    EXPECT_EQ(AlphaOf(*root.Find("shut")), 1);
  });
}

TEST(EventStrip, ShowsWhatWasWonAndHidesSpareSlots) {
  struct Won {
    SpritePtr eventIcon;
    int amount;
  };
  OnStage([](Game& game) {
    GameObject& strip = Put(R"({ "image": "", "components": { "EventsDisplayOnLevelComplete": { "itemInsideBoard": [
      { "holder": "#a", "itemImage": "#", "amountText": "#a" }, { "holder": "#b", "itemImage": "#", "amountText": "#b" } ] } },
      "children": [ { "name": "a", "text": "0" }, { "name": "b", "text": "0" } ] })");
    strip.Get<EventsDisplayOnLevelComplete>()->SetAllCollectedReward(std::vector<Won>{{nullptr, 7}});
    EXPECT_THAT(game.Texts(), testing::ElementsAre("+7"));
  });
}

TEST(FloatingTexts, RiseOrFadeAndThenGo) {
  OnStage([](Game& game) {
    const Ref<GameObject> rising =
        &Put(R"({ "text": "", "components": { "TextTweenComponent": { "duration": 1.1 } } })");
    const Ref<GameObject> fading = &Put(R"({ "text": "", "components": { "TextFadeInOutTweenComponent": {} } })");
    bool calledWhileThere = false;
    fading->Get<TextFadeInOutTweenComponent>()->SetTween("Hello", 2, {fading, [&] { calledWhileThere = true; }});
    game.Advance(1);
    EXPECT_NEAR(PlaceOf(*rising).y, 100, 2);
    EXPECT_NEAR(AlphaOf(*fading), 1, 0.01);
    game.Advance(1.1);
    EXPECT_FALSE(rising || fading);
    EXPECT_TRUE(calledWhileThere);
  });
}

TEST(FloatingTexts, ASecondClickDoesNotRestartTheText) {
  OnStage([](Game& game) {
    GameObject& button = Put(R"({ "name": "soon", "image": "", "components": { "Button": {}, "OnClickTextTween":
      { "button": "#", "text": "#word", "textRectTransform": "#word", "localizationKey": "Coins" } },
      "children": [ { "name": "word", "text": "", "active": false } ] })");
    for (const bool shown : {true, false}) {
      game.Tap("soon");
      game.Advance(0.8);
      EXPECT_EQ(game.Shows("Coins"), shown);
      EXPECT_NEAR(PlaceOf(*button.Child(0)).y, 100, 0.1);
    }
  });
}

TEST(ToggleLabel, FollowsItsToggle) {
  OnStage([](Game& game) {
    GameObject& tab =
        Put(R"({ "image": "", "components": { "Toggle": {}, "ToggleTextColorChanger": { "selectedImg": "#" } },
      "children": [ { "text": "Tab" } ] })");
    game.Step();
    for (const bool on : {true, false}) {
      tab.Get<Toggle>()->SetOn(on);
      game.Advance(0.15);
      EXPECT_NEAR(RedOf(*tab.Child(0)), on ? 0.557 : 1, 0.001);
      EXPECT_EQ(AlphaOf(tab), on ? 1 : 0);
    }
  });
}

TEST(Followers, TakeTheirTargetsPlaceAndClampedSize) {
  OnStage([](Game& game) {
    GameObject& all = Put(R"({ "children": [ { "name": "target", "at": [30, 40], "size": [100, 0] },
      { "name": "sized", "size": [70, 70], "components": {
        "ContentFollower": { "targetRectTransform": "#target", "offset": [5, 5, 0] },
        "ContentSizeFollower": { "targetRectTransform": "#target", "isChangeHeight": true, "extraHeightToAdd": 20, "minMaxHeightClamp": [50, 300] } } },
      { "name": "high", "components": { "ContentHeightSetter": { "targetRectTransform": "#target", "heightOffset": 8 },
        "MaxWidthConstraint": { "target": "#target", "maxWidth": 50 } } } ] })");
    Rect& sized = *all.Find("sized")->Get<Rect>();
    for (const auto& [target, height] : {std::pair(0.0f, 50.0f), {100, 120}, {400, 300}}) {
      all.Find("target")->Get<Rect>()->SetHeight(target);
      ContentSizeFollower::RaiseOnSizeChange();
      EXPECT_EQ(sized.Size(), Vec2(70, height));
    }
    all.Find("high")->Get<ContentHeightSetter>()->OnSetObjectHeight();
    all.Find("high")->Get<MaxWidthConstraint>()->SetWidthConstraint();
    game.Step();
    EXPECT_EQ(all.Find("high")->Get<Rect>()->Height(), 408);
    EXPECT_EQ(sized.AnchoredPosition(), Vec2(35, 45));
  });
}

TEST(LayoutRefresher, OneThatAnotherRefreshesRunsOnce) {
  OnStage([](Game& game) {
    GameObject& outer =
        Put(R"({ "components": { "LayoutRefresher": { "layoutRefreshersToCallPriorityWise": ["#inner"] } },
      "children": [ { "name": "inner", "row": 0, "components": { "RefreshCounter": {},
        "LayoutRefresher": { "horizontalLayoutGroups": ["#inner"], "refreshableComponents": ["#inner"] } } } ] })");
    game.Step();
    LayoutRefresher::RaiseOnLayoutRefresh();
    EXPECT_EQ(outer.Child(0)->Get<RefreshCounter>()->calls, 1);
  });
}

TEST(HiddenButton, ShowsTheLogViewerAtEveryFifthPress) {
  OnStage([](Game&) {
    GameObject& button = Put(R"({ "components": { "CheatReporterBtn": {}, "LiveReporter": { "_reporter": "#log" } },
      "children": [ { "name": "log" } ] })");
    for (int press = 1; press <= 10; ++press) {
      button.Child(0)->SetActive(false);
      button.Get<CheatReporterBtn>()->CheateBtnClicked();
      EXPECT_EQ(button.Child(0)->IsActive(), press % 5 == 0);
    }
  });
}
