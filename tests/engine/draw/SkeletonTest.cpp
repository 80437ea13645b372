#include "engine/audio/Audio.h"
#include "engine/draw/SkeletonView.h"
#include "engine/ui/Rect.h"
#include "tests/engine/draw/DrawTest.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* kDoll = R"({ "scale": 0.1, "mix": 0.2, "pictures": "ui",
  "bones": { "root": {}, "body": { "in": "root", "at": [0, 10] }, "head": { "in": "body", "at": [0, 20] },
             "look": { "in": "head" } },
  "slots": [ ["cape", "body", "cape", { "alpha": 0 }], ["face", "head", "white", { "color": "#ff0000" }] ],
  "skins": {
    "default": { "face": { "white": { "size": [20, 10] } },
      "cape": { "cape": { "image": "white", "mesh": [[0, 0, 0, 1], [10, 0, 1, 1], [0, 20, 0.5, 0]], "faces": [[0, 1, 2]],
                          "weights": [["body", 1], ["body", 1], ["head", 3, "body", 1]] } } },
    "wide": { "face": { "white": { "size": [60, 10] } } } },
  "follow": { "eyes": { "bone": "head", "target": "look", "share": 0.5 } },
  "animations": {
    "idle": { "length": 1, "bones": { "body.x": [[0, 10]] } },
    "nod": { "length": 0.5, "bones": { "head.x": [[0, 0], [0.5, 40, "linear"]], "body.x": [[0, -10]] },
             "slots": { "face.image": [[0.25, "circle"]] },
             "events": [[0, "First"], [0.25, "Talk", { "int": 3, "sound": "board/match1" }]] },
    "tilt": { "length": 2, "bones": { "head.angle": [[0, 90]] } } } })";

class SkeletonTest : public DrawTest {
 protected:
  void SetUp() override {
    content.Write("skeletons/doll.json", kDoll);
    DrawTest::SetUp();
    view = &GameObject::Create("doll").Add<SkeletonView>();
    view->SetSkeleton("doll");
    view->OnEvent.Add(Forever(), [this](const SkeletonEvent& event) { heard.push_back(event.name); });
  }

  float BodyX() const { return view->Bone("body")->Local().x; }
  auto Note(std::string text) {
    return [this, text] { heard.push_back(text); };
  }

  Ref<SkeletonView> view;
  std::vector<std::string> heard;
};

TEST_F(SkeletonTest, EventsAndCompletionsComeOnceInEveryLoop) {
  view->Play(0, "nod", true)->OnComplete(Forever(), Note("done"));
  Advance(0.9);
  view->Queue(0, "idle", true);
  Advance(0.2);
  EXPECT_THAT(heard, ElementsAre("First", "Talk", "done", "First", "Talk", "done"));
  EXPECT_EQ(view->Current(0)->Name(), "idle");
  EXPECT_EQ(Audio::TimesPlayed("match1"), 2);
}

TEST_F(SkeletonTest, AnUnknownAnimationCompletesOnceAndHandlersMayDoAnything) {
  view->Play(0, "nothing", true)->OnComplete(Forever(), [this] {
    heard.emplace_back("unknown");
    view->Play(0, "idle")->OnComplete(Forever(), [this] { view->Object().DestroyNow(); });
    view->Queue(0, "nod")->OnEnd(Forever(), Note("never begun"));
  });
  EXPECT_TRUE(heard.empty());
  Advance(2);
  EXPECT_THAT(heard, ElementsAre("unknown", "never begun"));
  EXPECT_FALSE(view);
}

TEST_F(SkeletonTest, HigherTracksWinAndPosesMix) {
  view->Play(0, "idle", true);
  EXPECT_EQ(BodyX(), 10);
  EXPECT_EQ(view->Bone("body")->Scale(), Vec2(1, 1));
  view->Play(1, "nod");
  Advance(0.1);
  EXPECT_NEAR(BodyX(), 0, 0.01);
  Advance(0.4);
  EXPECT_EQ(BodyX(), -10);
  Advance(0.25);
  EXPECT_EQ(BodyX(), 10);
  EXPECT_EQ(view->Bone("head")->Local().x, 0);

  view->ClearAll();
  Advance(1);
  EXPECT_EQ(BodyX(), 10);
  view->Play(0, "tilt")->mix = 0;
  Step();
  EXPECT_EQ(BodyX(), 0);
}

TEST_F(SkeletonTest, ApplyPosesWithoutEventsAndSlotsKeepTheirState) {
  view->Slot("cape")->color.a = 1;
  view->Apply("nod", 0, 0.5f);
  Advance(1);
  EXPECT_EQ(view->Bone("head")->Local().x, 40);
  EXPECT_TRUE(heard.empty());
  EXPECT_EQ(view->EventsOf("nod")[1].intValue, 3);

  view->Play(0, "idle");
  Advance(1);
  SkeletonView& copy = *view->Object().Copy().Get<SkeletonView>();
  view->Restart();
  EXPECT_EQ(view->Slot("cape")->color.a, 0);
  EXPECT_EQ(copy.Slot("cape")->color.a, 1);
  EXPECT_EQ(copy.Slot("face")->AttachmentName(), "circle");
}

TEST_F(SkeletonTest, MeshesFollowTheirWeightsAndBonesTheirTargets) {
  view->Bone("look")->SetLocal({80, 0});
  EXPECT_NEAR(view->Bone("head")->Position().x, 4, 0.001);
  const std::vector<Vec2> points = view->Slot("cape")->Points();
  EXPECT_NEAR(Distance(points[1], Vec2(1, 1)), 0, 0.001);
  EXPECT_NEAR(Distance(points[2], Vec2(3, 3)), 0, 0.001);
}

TEST_F(SkeletonTest, SkinsAndPicturesAreDrawnInTheirPlaces) {
  Step();
  EXPECT_THAT(At({0.8f, 3}), IsAbout(kRed));
  EXPECT_THAT(At({2, 3}), IsAbout(Color::Black()));
  EXPECT_THAT(At({0.3f, 1.3f}), IsAbout(Color::Black()));
  EXPECT_TRUE(view->SetSkin("wide"));
  EXPECT_THAT(At({2, 3}), IsAbout(kRed));
  view->Slot("face")->color = {};
  view->Slot("face")->SetImage(Sprite::Of(Picture(300, 300, kBlue)));
  EXPECT_THAT(At({0.8f, 3}), IsAbout(kBlue));
  EXPECT_THAT(At({2, 3}), IsAbout(Color::Black()));

  view->Object().SetParent(&GameObject::Create("widget").Add<Rect>().Object());
  EXPECT_EQ(view->Bone("head")->Position(), Vec2(0, 30));
}

TEST_F(SkeletonTest, PictureHidesWhatLiesBehind) {
  SpriteView& behind = Square("behind", {}, kBlue);
  behind.SetSize(Vec2(20, 10));
  behind.SetSortingOrder(-1);
  view->Object().SetLocalScale(20);
  view->Object().SetLocalPosition(Vec2(0, -60));
  Step();
  EXPECT_THAT(At({}), IsAbout(kRed));
  EXPECT_NEAR(Screen::LastStatistics().overdraw, 1, 0.005);
}

TEST_F(SkeletonTest, OfAPictureCutAlongTwoLinesEachPartStaysInItsPlace) {
  WriteContent("skeletons/cut.json",
               R"({ "scale": 0.1, "pictures": "ui", "bones": { "root": {}, "arm": { "in": "root", "at": [5, 0] } },
    "slots": [["part", "arm", "white", { "color": "#ff0000" }]],
    "skins": { "default": { "part": { "white": { "size": [40, 20], "at": [-5, 0],
      "between": [[[-5, -90], [5, 0], [-5, 90]], [[99, -90], [99, 0], [99, 90]]] } } } } })");
  view->SetSkeleton("cut");
  Step();
  EXPECT_THAT(At({1.5f, 0}), IsAbout(kRed));
  EXPECT_THAT(At({0.5f, 0}), IsAbout(Color::Black()));
  EXPECT_THAT(At({-1, 0}), IsAbout(Color::Black()));
  EXPECT_THAT(At({1.9f, 0.9f}), IsAbout(kRed));
  EXPECT_THAT(At({2.2f, 0}), IsAbout(Color::Black()));
}

TEST_F(SkeletonTest, AFaultySkeletonSaysWhereAndStillPlays) {
  WriteContent("skeletons/bad.json", R"({ "bones": { "root": {}, "arm": { "in": "rot" } },
    "slots": [["hand", "arm", "hand"], ["cape", "root", "cape"]],
    "skins": { "default": { "cape": { "cape": { "image": "ui/white", "mesh": [[0, 0, 0, 0]], "faces": [[0, 1, 2]] } } } },
    "animations": { "wave": { "bones": { "arm.angel": [[0, 1]], "arm.x": [[1, 5]] } } } })");
  view->SetSkeleton("bad");
  EXPECT_THAT(Fault::Take(),
              ElementsAre(HasSubstr(R"(bad.json:1: bones.arm: no such earlier bone "rot"; did you mean "root"?)"),
                          HasSubstr("bad.json:3: skins.default.cape.cape.faces: expected three points"),
                          HasSubstr("bad.json:2: slots: no such sprite"),
                          HasSubstr("bad.json:4: animations.wave.bones.arm.angel: no such track")));
  view->Play(0, "wave");
  Step();
  EXPECT_EQ(view->Bone("arm")->Local().x, 5);
  EXPECT_FALSE(Screen::Capture().IsEmpty());
}

}  // namespace
