#include "engine/draw/DesktopWindow.h"
#include "engine/input/HitArea.h"
#include "engine/input/PointerTarget.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Ear final : Component, PointerTarget, OverlapListener {
  void OnPressed(const Touch&) override { heard.emplace_back("pressed"); }
  void OnHeld(const Touch&) override { ++heldFrames; }
  void OnReleased(const Touch& touch) override { heard.emplace_back(touch.cancelled ? "cancelled" : "released"); }
  void OnClicked(const Touch&) override { heard.emplace_back("clicked"); }
  void OnEntered(const Touch&) override { heard.emplace_back("entered"); }
  void OnLeft(const Touch&) override { heard.emplace_back("left"); }
  void OnDragBegan(const Touch&) override { heard.emplace_back("drag"); }
  void OnDragEnded(const Touch&) override { heard.emplace_back("drop"); }
  void OnOverlap(HitArea& other, bool began) override { heard.push_back((began ? "+" : "-") + other.Tag()); }

  std::vector<std::string> heard;
  int heldFrames = 0;
};

// In these tests, a unit of the world is 100 pixels long.
class InputTest : public UiTest {
 protected:
  static Ear& Thing(std::string_view fields) {
    return Template::Parse("thing", Concat("{", fields, "}"))->Spawn().Add<Ear>();
  }
};

TEST_F(InputTest, ASwipeFromOnePieceToTheNext) {
  Ear& from = Thing(R"("hit": [1, 1])");
  const Ear& to = Thing(R"("hit": [1, 1], "at": [1, 0])");
  from.SetEnabled(false);
  Press({0, 0});
  MoveTo({30, 0});
  EXPECT_THAT(from.heard, ElementsAre("entered", "pressed"));
  MoveTo({100, 0});
  EXPECT_THAT(Input::Touches()[0].World(), IsAt(1, 0));
  Release();
  EXPECT_THAT(from.heard, ElementsAre("entered", "pressed", "drag", "left", "drop", "released"));
  EXPECT_THAT(to.heard, ElementsAre("entered", "left"));
  EXPECT_EQ(from.heldFrames, 2);
}

TEST_F(InputTest, AThumbThatRollsOnToTheNextPieceTapsTheFirst) {
  const Ear& from = Thing(R"("hit": [1, 1])");
  const Ear& to = Thing(R"("hit": [1, 1], "at": [1, 0])");
  Press({46, 0});
  MoveTo({55, 0});
  Release();
  EXPECT_THAT(from.heard, ElementsAre("entered", "pressed", "released", "clicked", "left"));
  EXPECT_THAT(to.heard, IsEmpty());
}

TEST_F(InputTest, WidgetsComeFirstThenTheNearestAreaThenTheOneDrawnLast) {
  GameObject& near = Thing(R"("hit": 0.5, "at": [0, 0, -1], "channel": 3)").Object();
  GameObject& top = Thing(R"("hit": [1, 1], "order": 5)").Object();
  GameObject& wide = Thing(R"("children": [{"hit": [[-2, -2], [2, -2], [0, 2]]}])").Object();
  EXPECT_EQ(Input::HitAt(OnScreen({0, 0})).target, &near);
  EXPECT_EQ(Input::HitAt(OnScreen({45, 45})).target, &top);
  EXPECT_EQ(Input::HitAt(OnScreen({150, -150})).target, &wide);
  EXPECT_FALSE(Input::HitAt(OnScreen({150, 150})));
  EXPECT_EQ(&Input::Pick(Input::RayAt(OnScreen({})))->Object(), &near);
  EXPECT_EQ(&Input::Pick(Input::RayAt(OnScreen({})), 1)->Object(), &top);

  Show(R"({"image": "ui/white", "touch": true})");
  Press({0, 0});
  EXPECT_TRUE(Input::TouchBegan() && Input::IsOverWidget(0));
  EXPECT_THAT(near.Get<Ear>()->heard, IsEmpty());
}

TEST_F(InputTest, ATapWithinOneFrameStillTakesTwo) {
  const Ear& piece = Thing(R"("hit": [1, 1])");
  InputFeed::HandleEvent({.kind = WindowEvent::Kind::PointerDown, .point = OnScreen({})});
  InputFeed::HandleEvent({.kind = WindowEvent::Kind::PointerUp, .point = OnScreen({})});
  Step();
  EXPECT_TRUE(Input::TouchBegan());
  Step();
  EXPECT_TRUE(Input::TouchEnded());
  Step();
  EXPECT_THAT(Input::Touches(), IsEmpty());
  EXPECT_THAT(piece.heard, ElementsAre("entered", "pressed", "released", "clicked", "left"));
}

TEST_F(InputTest, AHeldKeyRepeatsExceptTheBackKey) {
  const auto pressesOf = [this](const char* key) {
    for (const bool repeated : {false, true, true})
      InputFeed::HandleEvent({.kind = WindowEvent::Kind::KeyDown, .key = key, .repeated = repeated});
    Step();
    return Input::Keys().size();
  };
  EXPECT_EQ(pressesOf("Escape"), 1);
  EXPECT_EQ(pressesOf("Backspace"), 3);
}

TEST_F(InputTest, ASecondFingerCountsOnlyWithMultiTouchAndLostFocusTakesAllAway) {
  const Ear& piece = Thing(R"("hit": [1, 1])");
  const Ear& other = Thing(R"("hit": [1, 1], "at": [3, 0])");
  Press({300, 0});
  InputFeed::Press(OnScreen({}), 1);
  InputFeed::Release(OnScreen({}), 1);
  Step(2);
  EXPECT_THAT(piece.heard, IsEmpty());
  EXPECT_THAT(other.heard, ElementsAre("entered", "pressed"));

  Input::SetMultiTouch(true);
  InputFeed::Press(OnScreen({}), 1);
  Step();
  EXPECT_EQ(Input::Touches().size(), 2u);
  app->SetFocus(false);
  Step(2);
  EXPECT_THAT(piece.heard, ElementsAre("entered", "pressed", "cancelled", "left"));
  EXPECT_THAT(Input::Touches(), IsEmpty());
}

TEST_F(InputTest, AThumbThatRestsOnNothingLetsTheOtherHandPlay) {
  const Ear& piece = Thing(R"("hit": [1, 1])");
  Press({300, 0});
  Step();
  InputFeed::Press(OnScreen({0, 300}), 1);
  Step(2);
  EXPECT_EQ(Input::Touches().front().finger, 0) << "nothing hears the other one either";

  InputFeed::Press(OnScreen({}), 2);
  Step(2);
  EXPECT_THAT(piece.heard, ElementsAre("entered", "pressed"));
  InputFeed::Move(OnScreen({300, 1}), 0);
  InputFeed::Release(OnScreen({300, 1}), 0);
  InputFeed::Release(OnScreen({}), 2);
  Step(2);
  EXPECT_THAT(piece.heard, ElementsAre("entered", "pressed", "released", "clicked", "left"));
  EXPECT_THAT(Input::Touches(), IsEmpty());
}

TEST_F(InputTest, OverlapsFollowMovementOnceAFrameAndSwitchesAtOnce) {
  Ear& tile = Thing(R"("tag": "tile", "hit": {"shape": [1, 1], "overlaps": true})");
  Ear& other = Thing(R"("tag": "other", "hit": [1, 1], "at": [1, 0])");
  Step();
  other.Object().SetPosition({0.5f, 0});
  EXPECT_THAT(tile.heard, IsEmpty()) << "edges that only touch";
  Step(2);
  other.Object().SetActive(false);
  other.Object().SetActive(true);
  EXPECT_THAT(tile.heard, ElementsAre("+other", "-other", "+other"));
  EXPECT_THAT(other.heard, ElementsAre("+tile", "-tile", "+tile"));
  other.Object().Destroy();
  Step();
  EXPECT_EQ(tile.heard.back(), "-other");
}

TEST_F(InputTest, ShapesOverlapByTheirOutlinesNotTheirBoxes) {
  const HitArea& box = *Thing(R"("hit": [2, 2])").Object().Get<HitArea>();
  const std::pair<std::string_view, bool> cases[] = {
      {R"("hit": 1, "at": [1.8, 1.8])", false},
      {R"("hit": 1, "at": [1.6, 1.6])", true},
      {R"("hit": 0.1)", true},
      {R"("hit": [2, 2])", true},
      {R"("hit": [9, 0.1])", true},
      {R"("hit": [2, 2], "at": [2, 2], "angle": 45)", false},
      {R"("hit": [2, 2], "at": [2.2, 0], "angle": 45)", true},
  };
  for (const auto& [fields, expected] : cases)
    EXPECT_EQ(box.Overlaps(*Thing(fields).Object().Get<HitArea>()), expected) << fields;
}

}  // namespace
