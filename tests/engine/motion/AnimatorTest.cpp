#include "engine/motion/Animator.h"

#include <gmock/gmock.h>

#include "engine/audio/Audio.h"
#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/motion/ClipSet.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "engine/time/Routine.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "tests/support/EngineTest.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class ClipListener final : public Component {
 public:
  static void Describe(Description<ClipListener>& type) {
    type.Field("place", &ClipListener::place).Field("word", &ClipListener::word).Call("Hear", &ClipListener::Hear);
  }

  void Hear(const std::string& text) {
    heard.push_back(text);
    if (reaction) reaction();
  }

  Routine Await(Playback playback) {
    co_await playback;
    heard.emplace_back("ended");
  }

  Vec2 place;
  std::string word = "rest";
  std::vector<std::string> heard;
  std::function<void()> reaction;
};
REGISTER(ClipListener);

constexpr const char* kClips = R"({ "start": "Idle", "missing": [["Hear", "no {state}"]],
  "states": {
    "Idle": { "length": 1, "loop": true, "tracks": { "#body.y": [[0, 0], [1, 1, "linear"]] } },
    "Pop": { "length": 0.5, "tracks": { "#body.scale": [[0, 2], [0.5, 0]], "#body.alpha": [[0, 1], [0.5, 0.5]] },
             "events": [[0, "Hear", "a"], [0.21, "Hear", 2], [0.22, "sound:board/match1"], [0.5, "Hear", "{state}"]] },
    "Dress": { "next": "Idle", "tracks": { "#body.sprite": [[0.1, "candy/blue"]], "#badge.active": [[0, true]],
               "#body.order": [[0, 7]], "#body.color": [[0, "#ff0000"]], "#hat?.x": [[0, 1]],
               "ClipListener.place": [[0, [0, 0]], [0.4, [2, 4]]], "ClipListener.word": [[0.1, "dressed"]] } },
    "Beat": { "length": 0.04, "loop": true, "events": [[0, "Hear", "one"], [0.02, "Hear", "two"]] },
    "*Pop": "Pop", "Big*Pop": "Idle", "Wiggle": "test/wiggle", "Freeze": null },
  "on": { "IsOpen": ["Idle", "Pop"], "Click": "Wiggle", "amount": [{ "#badge.active": false }, { "#badge.active": true }] } })";

class AnimatorTest : public EngineTest {
 protected:
  void SetUp() override {
    content.Write("clips/test/piece.json", kClips);
    content.Write("clips/test/wiggle.json", R"({ "tracks": { "angle": [[0, 0], [0.25, 90]] } })");
    EngineTest::SetUp();
    Make(R"({ "clips": "test/piece", "components": { "ClipListener": {} }, "children": [
      { "name": "body", "sprite": "candy/red", "at": [0, 3], "scale": 0.5, "alpha": 0.8 },
      { "name": "badge", "active": false } ] })");
  }

  void Make(std::string_view text) {
    object = &Template::Parse("piece", text)->Spawn();
    animator = object->Get<Animator>();
    listener = object->Get<ClipListener>();
    body = object->Find("body");
  }

  Ref<GameObject> object;
  Ref<GameObject> body;
  Ref<Animator> animator;
  Ref<ClipListener> listener;
};

TEST_F(AnimatorTest, PosesComeOnTopOfTheRestPoseAndReturnToIt) {
  Advance(1.25);
  EXPECT_NEAR(body->LocalPosition().y, 3.25, 0.001);
  animator->Play("Pop");
  EXPECT_EQ(body->LocalPosition().y, 3);
  EXPECT_EQ(body->LocalScale().x, 1);
  Advance(1);
  EXPECT_EQ(body->LocalScale().y, 0);
  EXPECT_FLOAT_EQ(body->Get<SpriteView>()->Alpha(), 0.4f);
  object->EndUse();
  EXPECT_EQ(body->LocalScale().y, 0.5f);
  EXPECT_FLOAT_EQ(body->Get<SpriteView>()->Alpha(), 0.8f);
}

TEST_F(AnimatorTest, WhereCodePutsAnObjectIsItsNewRest) {
  Advance(0.25);
  body->SetLocalPosition({0, 10});
  Advance(0.25);
  EXPECT_NEAR(body->LocalPosition().y, 10.5, 0.001);
  animator->Stop();
  EXPECT_EQ(body->LocalPosition().y, 10);
}

TEST_F(AnimatorTest, EventsComeInOrderAndThenTheEnd) {
  const Playback playback = animator->Play("RedPop");
  listener->Run(listener->Await(playback));
  EXPECT_THAT(listener->heard, IsEmpty());
  Step(29);
  EXPECT_FALSE(playback.IsDone());
  Step();
  EXPECT_THAT(listener->heard, ElementsAre("a", "2", "RedPop", "ended"));
  EXPECT_EQ(Audio::TimesPlayed("match1"), 1);
}

TEST_F(AnimatorTest, ASlowFrameRaisesTheEventsOfEveryLoop) {
  animator->Play("Beat");
  app->Step(0.09);
  EXPECT_THAT(listener->heard, ElementsAre("one", "two", "one", "two", "one"));
}

TEST_F(AnimatorTest, AHandlerMayPlayAnotherStateOrDestroyTheObject) {
  int ends = 0;
  listener->reaction = [&] { animator->Play("Wiggle"); };
  animator->Play("Beat").OnEnd(Forever(), [&] { ++ends; });
  app->Step(0.09);
  EXPECT_THAT(listener->heard, ElementsAre("one"));
  EXPECT_EQ(ends, 1);

  listener->reaction = [&] { object->DestroyNow(); };
  animator->Play("Beat").OnEnd(Forever(), [&] { ++ends; });
  app->Step(0.09);
  EXPECT_FALSE(object);
  EXPECT_EQ(ends, 2);
}

TEST_F(AnimatorTest, WhatCannotPlayStillAnswers) {
  EXPECT_FALSE(animator->Play("Nothing"));
  EXPECT_EQ(animator->State(), "Idle");
  Step(2);
  object->SetActive(false);
  EXPECT_TRUE(animator->Play("Pop").IsDone());
  Step(2);
  object->SetActive(true);
  animator->Play("Overtaken");
  animator->Play("Idle");
  Step();
  animator->Play("GivenBack");
  object->EndUse();
  Step();
  EXPECT_THAT(listener->heard, ElementsAre("no Nothing", "no Pop"));
}

TEST_F(AnimatorTest, RoutinesThatEndWithTheObjectAreNotWokenByItsPlayback) {
  listener->Run(listener->Await(animator->Play("Wiggle")));
  object->EndUse();
  listener->Run(listener->Await(animator->Play("Wiggle")));
  bool strangerGoesOn = false;
  animator->Current().OnEnd(Forever(), [&] { strangerGoesOn = true; });
  object->SetActive(false);
  EXPECT_THAT(listener->heard, IsEmpty());
  EXPECT_TRUE(strangerGoesOn);
}

TEST_F(AnimatorTest, NamesLeadToClips) {
  const std::pair<const char*, float> kLengths[] = {{"Pop", 0.5f},     {"RedPop", 0.5f}, {"BigRedPop", 1},
                                                    {"Wiggle", 0.25f}, {"Freeze", 0},    {"Popcorn", 0}};
  for (const auto& [state, length] : kLengths) EXPECT_EQ(animator->ClipLength(state), length) << state;
  animator->AddState("Pop", "test/wiggle");
  EXPECT_EQ(animator->ClipLength("Pop"), 0.25f);

  Advance(0.5);
  EXPECT_TRUE(animator->Play("Freeze").IsDone());
  Advance(0.2);
  EXPECT_NEAR(body->LocalPosition().y, 3.5, 0.001);
}

TEST_F(AnimatorTest, OtherNamesFollowAReplacedState) {
  WriteContent("clips/test/later.json", R"({ "from": "test/piece", "states": {
    "Pop": { "length": 3 }, "Twist": { "length": 4 }, "Wiggle": "Twist" } })");
  WriteContent("clips/test/last.json",
               R"({ "from": "test/later", "states": { "Twist": { "length": 5 }, "*Pop": null } })");
  const std::tuple<const char*, float, float> kLengths[] = {
      {"Pop", 3, 3}, {"RedPop", 3, 0}, {"BigRedPop", 1, 1}, {"Wiggle", 4, 5}};
  for (const auto& [state, later, last] : kLengths) {
    animator->SetClips("test/later");
    EXPECT_EQ(animator->ClipLength(state), later) << state;
    animator->SetClips("test/last");
    EXPECT_EQ(animator->ClipLength(state), last) << state;
  }
}

TEST_F(AnimatorTest, JumpsAndFieldsAreDrivenAndRestored) {
  const auto describe = [&] {
    const SpriteView& view = *body->Get<SpriteView>();
    return Concat(view.GetSprite()->name, " ", view.GetColor().g, " ", view.SortingOrder(), " ",
                  object->Find("badge")->IsActive(), " ", listener->word);
  };
  animator->Play("Dress");
  EXPECT_EQ(describe(), "candy/red 0 7 true rest");
  Advance(0.2);
  EXPECT_EQ(describe(), "candy/blue 0 7 true dressed");
  EXPECT_NEAR(listener->place.y, 2, 0.001);
  Advance(0.2);
  EXPECT_EQ(animator->State(), "Idle");
  EXPECT_EQ(describe(), "candy/red 1 0 false rest");
}

TEST_F(AnimatorTest, ParametersPlayStatesAndSetValues) {
  EXPECT_TRUE(animator->Set("IsOpen", true));
  EXPECT_FALSE(animator->Set("IsOpen", true));
  animator->Set("amount", 5);
  animator->Trigger("Click");
  EXPECT_EQ(animator->State(), "Wiggle");
  EXPECT_TRUE(object->Find("badge")->IsActive());
  object->SetActive(false);
  animator->Set("IsOpen", true);
  object->SetActive(true);
  EXPECT_EQ(animator->State(), "Pop");
}

TEST_F(AnimatorTest, ActivationStartsAnewUnlessTheSetResumes) {
  WriteContent("clips/test/resuming.json", R"({ "from": "test/piece", "resume": true })");
  for (const auto& [clips, state] : {std::pair("test/piece", "Idle"), std::pair("test/resuming", "Wiggle")}) {
    animator->SetClips(clips);
    animator->Play("Wiggle");
    Step(3);
    object->SetActive(false);
    Advance(1);
    object->SetActive(true);
    EXPECT_EQ(animator->State(), state);
  }
  Step(3);
  EXPECT_NEAR(animator->Time(), 0.1, 0.001);
}

TEST_F(AnimatorTest, TimeFollowsScaleSpeedAndTheSwitch) {
  Clock::SetScale(0);
  Advance(0.2);
  animator->SetUnscaled();
  animator->SetSpeed(2);
  Advance(0.2);
  animator->SetEnabled(false);
  Advance(0.2);
  animator->SetEnabled(true);
  Advance(0.1);
  EXPECT_NEAR(animator->Time(), 0.6, 0.001);
}

TEST_F(AnimatorTest, WidgetsMoveFromTheirAnchoredPlace) {
  Make(R"({ "size": [800, 600], "children": [ { "name": "body", "image": "ui/white", "anchor": "top", "at": [10, -20],
    "size": [50, 50] } ], "components": { "Animator": { "clips": { "start": true, "tracks": { "alpha": [[0, 0], [1, 0.5]],
    "#body.y": [[0, 0], [1, -100]], "#body.size": [[1, [80, 40]]], "#body.fill": [[1, 0.25]] } , "clip": "In" } } } })");
  Advance(0.5);
  object->Get<Rect>()->SetHeight(1000);
  Advance(0.5);
  EXPECT_NEAR(body->Get<Rect>()->AnchoredPosition().y, -120, 0.01);
  EXPECT_EQ(body->Get<Rect>()->Size(), Vec2(80, 40));
  EXPECT_EQ(body->Get<Image>()->Fill(), 0.25f);
  EXPECT_EQ(object->Get<Group>()->Alpha(), 0.5f);
}

TEST_F(AnimatorTest, FaultsNameFileLineAndFieldAndCostOnlyThemselves) {
  const std::pair<const char*, const char*> kCases[] = {
      {R"({ "tracks": { "scal": [[0, 1]] } })", R"(.tracks.scal: no such track "scal"; did you mean "scale"?)"},
      {R"({ "tracks": { "x": [[1, 1], [0, 2]] } })", "rising order"},
      {R"({ "tracks": { "x": [[0, 1, "outBak"]] } })", "outBak"},
      {R"({ "tracks": { "scale": [[0, 1]], "scaleX": [[0, 1]] } })", "the same value"},
      {R"({ "tracks": { "ClipListener.plaec": [[0, 1]] } })", "no such field"},
      {R"({ "tracks": { "#hat.x": [[0, 1]] } })", "nothing for this track"},
      {R"({ "length": 1, "events": [[2, "Late"]] })", "the clip's length"},
      {R"({ "events": [[0, "sound:board/nothing"]] })", "no such sound"},
      {R"({ "loop": true })", "a length"},
      {R"({ "lenght": 1 })", "no such field"},
      {R"("Bad")", "no such state or clip file"},
  };
  int number = 0;
  for (const auto& [state, complaint] : kCases) {
    const std::string path = Concat("test/bad", ++number);
    WriteContent("clips/" + path + ".json", Concat(R"({ "states": { "Good": {},)", "\n\"Bad\": ", state, " } }"));
    animator->SetClips(path);
    animator->Play("Bad");
    Step();
    EXPECT_TRUE(animator->Play("Good"));
    EXPECT_THAT(Fault::Take(), ElementsAre(AllOf(HasSubstr(path + ".json:2: "), HasSubstr(complaint))));
  }
}

}  // namespace
