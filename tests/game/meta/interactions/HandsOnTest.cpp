#include <gmock/gmock.h>

#include "engine/draw/Camera.h"
#include "engine/draw/SkeletonView.h"
#include "engine/draw/SpriteView.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/interactions/BaseInteractableTaskController.h"
#include "game/meta/makeover/interactions/CharacterSpinePlayableController.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTriggerInteractableTaskController.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationTaskController.h"
#include "game/meta/makeover/interactions/scratch/DovraneMaskUI.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

constexpr char kDoll[] = R"({ "pictures": "ui", "mix": 0,
  "bones": { "root": {}, "pupils": { "in": "root" }, "look": { "in": "root" } },
  "slots": [ ["stain", "root", "white"], ["other", "root", "white"] ],
  "follow": { "eyes": { "bone": "pupils", "target": "look", "share": 0.1 } },
  "animations": {
    "idle": { "length": 1, "bones": { "look.x": [[0, 30]] } },
    "spray": { "length": 2, "slots": { "stain.alpha": [[0, 1], [2, 0]] },
               "events": [[0.1, "TimerStart"], [0.25, "early", { "text": "stain, other", "int": -1 }], [0.75, "between"], [1.5, "late"]] } } })";

// Tests hands-on work in a scene with a doll, a sponge at (3, 0) and the main screen's widgets. `Build` creates the
// scene with one hands-on task, whose id is 1. `kinds` are the components for the steps of this task, such as rubbing.
// The objects with these components are named "a", "b" and so on.
class HandsOn : public EngineTest {
 protected:
  void Build(const std::vector<std::string>& kinds, const std::string& record = "", const std::string& more = "") {
    WriteContent("skeletons/doll.json", kDoll);
    std::string objects, names;
    for (size_t i = 0; i < kinds.size(); ++i) {
      const std::string name(1, char('a' + i));
      objects +=
          Concat(R"(, { "name": ")", name,
                 R"(", "active": false, "hit": { "shape": 1, "overlaps": true }, "components": {)", kinds[i], "} }");
      names += Concat(i ? "," : "", "\"#", name, "\"");
    }
    const std::string text = Concat(
        R"({ "components": { "CharacterSpinePlayableController": { "eyeBallMoveScript": "#doll", "playableSpines": [
             { "PlayableSpineId": 1, "Interactable": ["#tool"], "PlayableSpineObjects": [)",
        names, "]", record, R"( } ] } },
           "children": [
             { "tag": "MainCamera", "components": { "Camera": {} } },
             { "stretch": 0, "components": { "Canvas": {} }, "children": [ { "from": "makeover/hands/screen" } ] },
             { "name": "doll", "skeleton": { "skeleton": "doll", "animation": "idle" }, "components": { "SpineTextureChange": {},
               "EyeBallMoveScript": { "enabled": false, "skeletonAnimation": "#", "constraintName": "eyes", "Offset": [0, 0] } } },
             { "name": "tool", "at": [3, 0], "hit": 0.5, "active": false, "components": { "ObjectDragScript": {} } })",
        objects, more, "] }");
    root = &Template::Parse("hands", text)->Spawn();
    GameDelegates::onInteractabeTaskSpecialEventTrigger.Add(
        root, [this](Track*, const SkeletonEvent& event) { events.push_back(event.name); });
    Step();
  }

  void Show(int id = 1) {
    root->Get<CharacterSpinePlayableController>()->ShowSpine(id, {root, [this] { ++finished; }});
    Advance(0.15);
  }
  template <class T>
  T& At(std::string_view name) {
    return *root->Find(name)->Get<T>();
  }
  BaseInteractableTaskController& Kind(std::string_view name) { return At<BaseInteractableTaskController>(name); }
  SkeletonView& Doll() { return At<SkeletonView>("doll"); }
  float Stain() { return Doll().Slot("stain")->color.a; }
  std::string Label() { return At<Text>("percent").GetText(); }
  bool Shows(std::string_view name) { return root->Find(name)->IsActiveInTree(); }

  void Press(Vec2 at) {
    InputFeed::Press(Camera::Main()->WorldToScreen(at));
    Step();
  }
  void Move(Vec2 at, int frames = 1) {
    InputFeed::Move(Camera::Main()->WorldToScreen(at));
    Step(frames);
  }
  void Lift() {
    InputFeed::Release({});
    Step();
  }
  void BringTool() {
    Press({3, 0});
    Move({0, 0}, 30);
  }
  void Rub(int frames) {
    for (int frame = 0; frame < frames; ++frame) Move({frame % 2 ? 0.4f : -0.4f, 0});
  }
  void ExpectFinishAfter(double seconds) {
    const int before = finished;
    Advance(seconds - 0.05);
    EXPECT_EQ(finished, before);
    Advance(0.1);
    EXPECT_EQ(finished, before + 1);
  }

  Ref<GameObject> root;
  int finished = 0;
  std::vector<std::string> events;
};

std::string ByCall(int count = 1) {
  return Concat(R"("TaskCompleteAfterPerformAction": { "MyProgressCount": )", count, "}");
}

std::string Rubbed(std::string_view type, std::string_view fields = "") {
  return Concat(
      '"', type,
      R"(": { "SlotId": "stain", "spineTextureChange": "#doll", "cleanerObject": "#tool", "fadeAmount": 2, "cleaningThreshold": 0.05)",
      fields, "}");
}

std::string Animated(std::string_view type, std::string_view fields) {
  return Concat('"', type, R"(": { "skeletonAnimation": "#doll", )", fields, "}");
}

const std::string kWipe = Rubbed("SlotFadeOnTriggerInteractableTaskController");
const std::string kTrigger = Animated("SpineAnimationPlayOnTriggerInteractableTaskController",
                                      R"("TriggerAnimationName": "spray", "TriggerObject": "#tool")");
const std::string kTap = Animated("SpineAnimationPlayOnTapOnObject", R"("TriggerAnimationName": "spray")");
const std::string kMulti =
    Animated("SpineAnimationPlayWithMultiObjects", R"("TriggerAnimationName": "spray", "TriggerObject": "#tool")");
const std::string kSpray =
    R"("ParticlePlayOnTriggerInteractableTaskController": { "cleanerObject": "#tool", "WaitToComplete": true, "WaitToCompleteTime": 2 })";

std::string Scrub(float finalAmount) {
  return Animated("SpineAnimationDurationChangeOnITC",
                  Concat(R"("animationName": "spray", "maxDragValue": 0.125, "finalAmount": )", finalAmount));
}

constexpr char kEnding[] = R"(, "isOnFinishObjectsExist": true, "FinishObjectsDuration": 2, "FinishObjects": ["#first"],
  "isCompleteObjectsExist": true, "CompleteParticleDuration": 1.5, "CompleteObjects": ["#second"])";
constexpr char kEffects[] =
    R"(, { "name": "first", "active": false, "components": { "TaskCompleteAfterPerformAction": {} } },
  { "name": "second", "active": false, "components": { "TaskCompleteAfterPerformAction": {} } })";

TEST_F(HandsOn, TheBarCountsTheKindsAndTheEndingRunsOncePerShowing) {
  Build({ByCall(), ByCall(), ByCall(2)}, kEnding, kEffects);
  for (int showing = 1; showing <= 2; ++showing) {
    Show();
    EXPECT_TRUE(Shows("skipTask"));
    for (const auto& [name, label] : {std::pair("a", "25.0%"), {"b", "50.0%"}, {"c", "100.0%"}}) {
      EXPECT_TRUE(Shows("tool"));
      Kind(name).Complete();
      EXPECT_EQ(Label(), label);
    }
    Kind("c").Complete();
    EXPECT_TRUE(Shows("first") && !Shows("second") && !Shows("skipTask") && !Shows("tool"));
    Advance(2.1);
    EXPECT_TRUE(!Shows("first") && Shows("second") && !Shows("taskProgress"));
    ExpectFinishAfter(1.4);
    Advance(4);
    EXPECT_EQ(finished, showing);
  }
}

TEST_F(HandsOn, ASkipTakesOnlyTheOpenKindsAndASecondPressNothing) {
  Build({ByCall(), ByCall(), kWipe}, kEnding, kEffects);
  Show();
  Kind("a").Complete();
  Kind("b").Complete();
  const int reports = ByteBrewEvents::TaskIteration;
  At<Button>("skipTask").Click();
  GameDelegates::Raise_OnInteractabeTaskSkip();
  EXPECT_TRUE(CharacterSpinePlayableController::isSkipRunning);
  ExpectFinishAfter(0.5);
  EXPECT_EQ(ByteBrewEvents::TaskIteration, reports + 2) << "the skip, and the kind that it completes";
  EXPECT_EQ(Stain(), 0);
  EXPECT_FALSE(CharacterSpinePlayableController::isSkipRunning);
}

TEST_F(HandsOn, AnUnknownRecordAnswersAtOnceAndASkipWithoutARecordIsIgnored) {
  Build({ByCall()});
  GameDelegates::Raise_OnInteractabeTaskSkip();
  EXPECT_FALSE(CharacterSpinePlayableController::isSkipRunning);
  Show(7);
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(Shows("a") || Shows("skipTask"));
}

TEST_F(HandsOn, ASkipThatLosesItsSceneDoesNotKeepTheGameSilent) {
  Build({kWipe});
  Show();
  GameDelegates::Raise_OnInteractabeTaskSkip();
  root->Destroy();
  Step(2);
  EXPECT_FALSE(CharacterSpinePlayableController::isSkipRunning);
}

TEST_F(HandsOn, EveryKindCanBeSkippedAndThenPlayedInFull) {
  const std::string kinds[] = {
      kWipe,
      Rubbed("SlotCustomFadeOnTriggerITC", R"(, "maxFadeAmount": 0.5)"),
      Rubbed("SpineColorChangeOnTriggerInteractableTaskContainer", R"(, "triggerObject": "#tool")"),
      R"("ObjectMoveInteractableTaskController": { "TriggerObect": "#tool", "MoveOffset": [0, 4], "MoveTime": 0.3 })",
      kSpray,
      kTrigger,
      kTap,
      kMulti,
      Scrub(1),
      Scrub(3)};
  for (const std::string& kind : kinds) {
    SCOPED_TRACE(kind);
    finished = 0;
    Build({kind});
    Show();
    At<Button>("skipTask").Click();
    Advance(1);
    EXPECT_EQ(finished, 1);
    for (int play = 2; play <= 3; ++play) {
      Doll().Slot("stain")->color.a = 1;
      Show();
      Advance(1);
      EXPECT_EQ(finished, play - 1);
      if (kind == kTap || kind.find("OnITC") != kind.npos) {
        Press({0, 0.9f});
        for (int frame = 1; frame <= 25; ++frame) Move({0, 0.9f - 0.05f * float(frame)});
      } else {
        BringTool();
        Rub(40);
      }
      Lift();
      Advance(3.5);
      EXPECT_EQ(finished, play);
      EXPECT_FALSE(Shows("skipTask"));
    }
    root->DestroyNow();
  }
}

TEST_F(HandsOn, OnlyAMovingToolWipesAndTheBarGoesWithIt) {
  Build({kWipe, ByCall()});
  Show();
  BringTool();
  const float atRest = Stain();
  Advance(1);
  EXPECT_EQ(Stain(), atRest);
  Rub(10);
  EXPECT_NEAR(Stain(), atRest - 10 * 2 / 60.0f, 0.001f);
  EXPECT_GT(At<Slider>("taskProgress").Value(), (1 - atRest) / 2 + 0.02f);
  Rub(30);
  EXPECT_EQ(Label(), "50.0%");
  Lift();
  Advance(0.6);
  EXPECT_NEAR(At<Slider>("taskProgress").Value(), 0.5f, 0.001f);
  EXPECT_EQ(root->Find("tool")->Position(), Vec3(3, 0));
}

TEST_F(HandsOn, AFingerBesideTheToolCallsItAndSendsItHome) {
  Build({ByCall()});
  Show();
  const auto distance = [&](Vec2 point) { return (root->Find("tool")->Position().XY() - point).Length(); };
  Press({-2, 1});
  Advance(0.2);
  EXPECT_LT(distance({-2, 1}), 0.1f);
  Move({-1, 1}, 30);
  EXPECT_LT(distance({-1, 1}), 0.1f);
  Lift();
  // The tool can also be called while it is on its way back.
  Advance(0.1);
  Press({0, 1});
  Advance(0.2);
  EXPECT_LT(distance({0, 1}), 0.1f);
  Lift();
  Advance(0.7);
  EXPECT_LT(distance({3, 0}), 0.01f);
}

TEST_F(HandsOn, ASkipDuringTheWaitOfAParticleKindEndsWithThatWait) {
  Build({kSpray});
  Show();
  BringTool();
  At<Button>("skipTask").Click();
  Advance(1);
  EXPECT_EQ(finished, 0);
  Advance(1.2);
  EXPECT_EQ(finished, 1);
}

TEST_F(HandsOn, ATriggerHidesToolAndSkipButtonAndBringsTheIdleBack) {
  Build({kTrigger, ByCall()});
  Show();
  BringTool();
  EXPECT_EQ(Doll().Current(0)->Name(), "spray");
  EXPECT_FALSE(Shows("tool") || Shows("skipTask"));
  Advance(2);
  EXPECT_EQ(Doll().Current(0)->Name(), "idle");
  EXPECT_TRUE(Doll().Current(0)->loop && Shows("tool") && Shows("skipTask") && Kind("a").isComplete);
  EXPECT_THAT(At<SpineAnimationTaskController>("a").GetAllTriggerSlotsForEditor(),
              ElementsAre(Pair("stain", 1), Pair(" other", 1)));
}

TEST_F(HandsOn, ASkippedAnimationLeavesItsLastPoseAndHandsOnItsEvents) {
  Build({kTrigger});
  Show();
  At<Button>("skipTask").Click();
  Step(2);
  EXPECT_EQ(Stain(), 0);
  EXPECT_THAT(events, ElementsAre("early", "between", "late"));
}

TEST_F(HandsOn, ScrubRaisesEveryEventWhenPlaybackTakesOver) {
  Build({Scrub(1)});
  Doll().OnEvent.Add(root, [this](const SkeletonEvent& event) { events.push_back("played " + event.name); });
  Show();
  Press({0, 0});
  Move({0, 0.5f});
  EXPECT_EQ(Stain(), 1);
  for (int frame = 1; frame <= 7; ++frame) Move({0, 0.5f - 0.1f * float(frame)});
  EXPECT_THAT(events, ElementsAre("early"));
  Move({0, -0.9f});
  ExpectFinishAfter(1.02);
  EXPECT_THAT(events, ElementsAre("early", "between", "played late"));
}

TEST_F(HandsOn, TheEyesFollowTheFingerAndComeBackToTheirRest) {
  Build({ByCall()}, R"(, "isEyeBallMovement": true)");
  Show();
  Press({0, 4});
  EXPECT_NEAR(Doll().Bone("look")->Local().y, 50, 0.01f);
  Lift();
  EXPECT_EQ(Doll().Bone("look")->Local(), Vec2(30, 0));
}

TEST_F(HandsOn, TheClockFillsOnceAndItsTicksEnd) {
  Build({kWipe});
  Show();
  GameDelegates::Raise_OnShowSpineAnimationTimer(0.1f);
  GameDelegates::Raise_OnShowSpineAnimationTimer(9);
  EXPECT_TRUE(Shows("taskTimer"));
  Advance(0.6);
  EXPECT_FALSE(Shows("taskTimer") || Tween::IsAnyRunning(root->Find("HandsOn")->Components().back().get()));

  GameDelegates::Raise_OnShowSpineAnimationTimer(9);
  At<Button>("skipTask").Click();
  Advance(0.25);
  EXPECT_FALSE(Shows("taskTimer"));
}

TEST_F(HandsOn, AWaitRefusesTheSkipUntilItsTimeIsUp) {
  Build({ByCall() + R"(, "WaitforAnimationOrTime": { "TimeOut": 1 })"});
  Show();
  At<Button>("skipTask").Click();
  Advance(1);
  EXPECT_FALSE(Kind("a").isComplete);
  At<Button>("skipTask").Click();
  ExpectFinishAfter(0.5);
}

TEST_F(HandsOn, AnimationsOnCallLoopUntilClearedAndBringTheOldOneBack) {
  Build({ByCall()}, "", R"(, { "name": "calls", "components": {
    "SpineAnimationLoopPlayOnCalled": { "skeletonAnimation": "#doll", "TriggerAnimationName": "idle" },
    "SpineAnimationPlayOnCalled": { "skeletonAnimation": "#doll", "TriggerAnimationName": "spray" } } })");
  const auto parts = root->Find("calls")->Components();
  for (const auto& part : parts) part->Call("PlayAfterComplete");
  Advance(1.5);
  parts[0]->Call("ClearAnimation");
  Advance(0.4);
  EXPECT_TRUE(Doll().Current(1) && Doll().Current(0)->Name() == "spray");
  Advance(0.2);
  EXPECT_TRUE(!Doll().Current(1) && Doll().Current(0)->Name() == "idle" && Doll().Current(0)->loop);
}

TEST_F(HandsOn, OnlySkinNearTheTargetIsPulled) {
  Build({ByCall()}, "", R"(, { "name": "pull", "at": [9, 9], "components": {
    "SkinTouchScript": { "skeletonAnimation": "#doll", "slotName": "stain", "targetTransform": "#" } } })");
  const std::vector<Vec2> rest = Doll().Slot("stain")->Points();
  Step();
  EXPECT_EQ(Doll().Slot("stain")->Points(), rest);
  root->Find("pull")->SetPosition(rest[0] + Vec2(0.5f, 0));
  Step();
  EXPECT_NEAR(Doll().Slot("stain")->Points()[0].x, rest[0].x + 0.5f, 0.001f);
}

TEST_F(HandsOn, AMaskIsRevealedOnceAtItsFortyEighthCell) {
  Build({ByCall()}, "", R"json(, { "name": "cover", "components": { "Scratch": { "size": [8, 8] },
    "DovraneMaskUI": { "interpolationMaxCount": 0, "OnImageRevealed": "#seen.SetActive(true)" }, "DovraneMaskUIDissolve": {} } },
    { "name": "seen", "active": false })json");
  auto& mask = At<Dovrane::DovraneMaskUI>("cover");
  const auto touch = [&](int cells) {
    for (int cell = 0; cell < cells; ++cell) {
      const int row = cell / 8;
      mask.OnDragging(Camera::Main()->WorldToScreen({float(cell % 8) - 3.5f, float(row) - 3.5f}));
    }
  };
  EXPECT_FALSE(mask.DrawAt(Camera::Main()->WorldToScreen({5, 0})));
  touch(47);
  EXPECT_FALSE(Shows("seen"));
  touch(48);
  EXPECT_TRUE(Shows("seen"));
  Advance(0.6);
  EXPECT_EQ(At<Drawable>("cover").Alpha(), 0);

  root->Find("seen")->SetActive(false);
  mask.Restore();
  EXPECT_EQ(At<Drawable>("cover").Alpha(), 1);
  touch(64);
  EXPECT_FALSE(Shows("seen"));
}

TEST_F(HandsOn, ARecordWithAPoseOfItsOwnIsArmedAfterTheGlide) {
  Build({ByCall()}, R"(, "isCustomPosition": true)");
  Show();
  Advance(0.8);
  EXPECT_FALSE(Shows("a") || Shows("tool"));
  Advance(0.1);
  EXPECT_TRUE(Shows("a") && !Shows("skipTask"));
  Advance(0.1);
  EXPECT_TRUE(Shows("skipTask"));
}

TEST_F(HandsOn, ASkipThatCutsOffAnimationsLeavesTheButtonRightForTheNextTask) {
  const std::string spot = R"(, "isMultipleAnimationAllowed": true, "CanIgnoreObjectOff": true })";
  const auto with = [&](std::string kind) { return kind.substr(0, kind.size() - 1) + spot; };
  for (const std::string& kind : {with(kTrigger), kMulti}) {
    SCOPED_TRACE(kind);
    finished = 0;
    Build({kind, ByCall()});
    for (int play = 1; play <= 3; ++play) {
      Doll().Play(0, "idle", true);
      Show();
      EXPECT_TRUE(Shows("skipTask"));
      BringTool();
      GameDelegates::Raise_OnInteractabeTaskSkip();
      Lift();
      Advance(4);
      EXPECT_EQ(finished, play);
      EXPECT_FALSE(Shows("skipTask"));
    }
    root->DestroyNow();
  }
}

TEST_F(HandsOn, EveryKindPlaysItsOutcomeAsAnEffectAlsoAfterASkip) {
  const auto isWiped = [this] { return Stain() < 0.01f; };
  const auto hasPlayed = [&] { return isWiped() && !Shows("effect") && Doll().Current(0)->Name() == "idle"; };
  const auto isAway = [this] { return !Shows("effect"); };
  const struct {
    std::string kind;
    std::function<bool()> played, skipped;
  } cases[] = {{Rubbed("SlotFadeOnTriggerInteractableTaskController", R"(, "playDelay": 1.5)"), isWiped, isWiped},
               {Rubbed("SlotCustomFadeOnTriggerITC"), isWiped, isWiped},
               {R"("ObjectMoveInteractableTaskController": { "MoveOffset": [0, 4], "MoveTime": 0.3, "playDelay": 1 })",
                [this] { return root->Find("effect")->Position().y == 4; }, isAway},
               {kTrigger, hasPlayed, hasPlayed},
               {kTap, hasPlayed, hasPlayed},
               // This kind plays no animation of its own here. It only waits until the doll's "idle" has come to its
               // end.
               {kMulti, [&] { return Stain() == 1 && isAway(); }, hasPlayed},
               {Scrub(1), [&] { return isWiped() && isAway(); }, isWiped}};
  for (const auto& [kind, played, skipped] : cases) {
    for (const bool skips : {false, true}) {
      SCOPED_TRACE(Concat(kind, " skipped: ", skips));
      events.clear();
      Build({ByCall()}, R"(, "isOnFinishObjectsExist": true, "FinishObjectsDuration": 9, "FinishObjects": ["#effect"])",
            Concat(R"(, { "name": "effect", "active": false, "components": {)", kind, "} }"));
      Show();
      skips ? At<Button>("skipTask").Click() : Kind("a").Complete();
      Advance(skips ? 1.2 : 2.7);
      EXPECT_TRUE(skips ? skipped() : played());
      EXPECT_FALSE(Shows("skipTask"));
      root->DestroyNow();
    }
  }
}

TEST_F(HandsOn, AreasTellWhoEntersStaysAndLeaves) {
  Build(
      {ByCall() + R"json(, "HandAnimationColider": { "cleanerObject": "#tool" },
    "TriggerSpriteChange": { "MyspriteRenderer": "#lamp", "TriggeredEnterImage": "ui/circle", "TriggeredExitImage": "ui/white" },
    "TriggerAnimationPlay": { "TriggeredEnter": "#lamp.SetActive(true)", "TriggeredStay": "#lamp.ChangeScaleToGiven.SetScale",
                              "TriggeredExit": "#lamp.SetActive(false)" })json"},
      "",
      R"(, { "name": "lamp", "sprite": "ui/bar", "active": false, "components": { "ChangeScaleToGiven": { "scale": [2, 2, 2] } } })");
  int reports = 0;
  GameDelegates::onInteractabeTaskDragStart.Add(root, [&] { ++reports; });
  GameObject& lamp = *root->Find("lamp");
  Show();
  BringTool();
  EXPECT_TRUE(lamp.IsActive() && lamp.LocalScale().x == 2 && reports > 1);
  EXPECT_EQ(lamp.Get<SpriteView>()->GetSprite()->name, "ui/circle");
  Move({3, 0}, 30);
  lamp.SetLocalScale(1);
  reports = 0;
  Step(2);
  EXPECT_TRUE(!lamp.IsActive() && lamp.LocalScale().x == 1 && reports == 0);
  EXPECT_EQ(lamp.Get<SpriteView>()->GetSprite()->name, "ui/white");
}

TEST_F(HandsOn, PropsTakePosesSpinAndSayWhereTheirTargetIs) {
  Build({ByCall()}, "", R"json(, { "name": "arrived", "active": false }, { "name": "left" }, { "name": "above" },
    { "name": "spinner", "components": { "Rotate": {} } },
    { "name": "prop", "components": { "ChangePositionRotation": { "positionRotationDatas": [
        { "position": [5, -1], "rotation": [0, 0, 30], "OnPositionChanged": "#arrived.SetActive(true)" } ] } } },
    { "components": { "ObjectActionBaseOnLookUpTarget": { "Target": "#prop",
        "LeftSideEvent": "#left.SetActive(true)", "RightSideEvent": "#left.SetActive(false)",
        "DownSideEvent": "#above.SetActive(true)", "UpSideEvent": "#above.SetActive(false)" } } },
    { "name": "three", "components": { "PlayMultipleAnimation": { "skeletonAnimation": "#doll",
        "Animation1": "idle", "Animation2": "spray", "Animation3": "idle" } } })json");
  GameObject& prop = *root->Find("prop");
  for (const int beyond : {0, 2}) prop.Components().back()->Call("SetPositionFromIndex", beyond);
  Advance(0.5);
  EXPECT_TRUE(prop.Position() == Vec3() && !Shows("left") && Shows("above"));
  EXPECT_NEAR(root->Find("spinner")->Angles().y, 50, 4);
  prop.Components().back()->Call("SetPositionFromIndex", 1);
  Advance(0.45);
  EXPECT_TRUE(prop.Position() == Vec3(5, -1) && Shows("arrived") && !Shows("above"));
  EXPECT_NEAR(prop.LocalAngle(), 30, 0.01f);

  for (int call = 0; call < 2; ++call) root->Find("three")->Components().back()->Call("PlayAnimation");
  EXPECT_TRUE(Doll().Current(1)->Name() == "spray" && Doll().Current(4)->Name() == "spray" && !Doll().Current(6));
}

TEST_F(HandsOn, TheAuthorsAidsRestoreMasksAndLogAWidgetsPlace) {
  Build({ByCall()}, "", R"(, { "name": "cover", "components": { "Scratch": { "size": [8, 8] }, "DovraneMaskUI": {} } },
    { "name": "restore", "components": { "SampleSceneControls": {} } },
    { "components": { "OverlayCanvasFollower": { "canvasElement": "#HandsOn" } } })");
  auto& mask = At<Dovrane::DovraneMaskUI>("cover");
  ASSERT_TRUE(mask.DrawAt(Camera::Main()->WorldToScreen({1, 1})));
  root->Find("restore")->Components().back()->Call("OnRestoreClick");
  EXPECT_EQ(mask.GetRevealProgress(), 0);
  Step();
  EXPECT_THAT(Log::Recent(), testing::Contains("Viewport Position: (0.5, 0.5)"));
}

}  // namespace
