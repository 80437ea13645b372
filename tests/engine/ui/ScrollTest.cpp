#include "engine/draw/DesktopWindow.h"
#include "engine/ui/Button.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Scrollbar.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class ScrollTest : public UiTest {
 protected:
  // Shows a column of buttons, each 200 high, in a view that is 600 high.
  Scroll& ShowScroll(int buttons, std::string_view fields = "") {
    GameObject& object = Show(Concat(R"({"size": 600, "scroll": {)", fields, R"(}, "children": [
      {"name": "content", "column": 0, "children": [{"repeat": )",
                                     buttons, R"(, "name": "b{i}", "size": [500, 200], "components": {"Button": {}}}]},
      {"name": "bar", "size": [40, 600], "anchor": "right", "pivot": "right", "components": {"Scrollbar": {"handle": "#grip"}},
       "children": [{"name": "grip", "stretch": 0}]}]})"));
    Control::OnAnyClick.Add(canvas, [this] { ++clicks; });
    return *object.Get<Scroll>();
  }

  int clicks = 0;
};

TEST_F(ScrollTest, ADragMovesTheContentWithTheFingerAndIsNoClick) {
  Scroll& scroll = ShowScroll(50);
  Press({0, -90});
  MoveTo({0, -50});
  MoveTo({0, 50}, 5);
  Step(10);
  Release();
  Advance(1);
  EXPECT_THAT(scroll.Offset(), IsAt(0, 100));
  EXPECT_EQ(clicks, 0);
  Flick({0, 0}, {0, 20}, 2);
  EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, AFlickGlidesOnUntilAFingerCatchesItWithoutPressingAnything) {
  Scroll& scroll = ShowScroll(50);
  Flick({0, -200}, {0, 200});
  EXPECT_NEAR(scroll.Velocity().y, 3000, 150);
  Advance(0.3);
  EXPECT_GT(scroll.Offset().y, 900);
  Tap(Vec2());
  EXPECT_FALSE(scroll.IsMoving());
  EXPECT_EQ(clicks, 0);

  Flick({0, -200}, {0, 200});
  Advance(3);
  EXPECT_FALSE(scroll.IsMoving());
}

TEST_F(ScrollTest, TheEndsGiveWayAndSpringBack) {
  Scroll& scroll = ShowScroll(6);
  Press({0, 250});
  MoveTo({0, -350}, 10);
  EXPECT_THAT(scroll.Offset().y, testing::AllOf(testing::Lt(-100), testing::Gt(-300)));
  Release();
  Advance(0.9);
  EXPECT_EQ(scroll.Position(), Vec2(0, 1));

  Flick({0, -250}, {0, 250}, 3);
  float furthest = 0;
  for (int frame = 0; frame < 70; ++frame, Step()) furthest = std::max(furthest, scroll.Offset().y);
  EXPECT_THAT(furthest, testing::AllOf(testing::Gt(620), testing::Lt(760)));
  EXPECT_THAT(scroll.Offset(), IsAt(0, 600));
  EXPECT_FALSE(scroll.IsMoving());
}

TEST_F(ScrollTest, PositionsSetByCodeAreAnnouncedAndSurviveChangesOfTheContent) {
  Scroll& scroll = ShowScroll(5);
  std::vector<float> heard;
  scroll.OnChanged.Add(canvas, [&](Vec2 position) { heard.push_back(position.y); });
  scroll.SetQuietly({0, 0.5f});
  Step();
  scroll.SetVertical(0);
  EXPECT_THAT(heard, testing::ElementsAre(0));
  scroll.Show(Get("b2"));
  Get("b4").SetHeight(900);
  Step();
  EXPECT_THAT(BoxOf("b2").Center(), IsAt(0, 0));

  for (const char* const name : {"b2", "b3", "b4"}) Get(name).Object().Destroy();
  Step();
  EXPECT_EQ(scroll.Position(), Vec2(0, 1));
  EXPECT_THAT(BoxOf("b0").max, IsAt(250, 300));
}

TEST_F(ScrollTest, AScrollHandsTheOtherAxisToTheOneAroundIt) {
  Scroll& outer = *Show(R"({"size": 600, "scroll": "vertical", "children": [{"size": [600, 3000], "children": [
    {"name": "inner", "size": 600, "anchor": "top", "pivot": "top", "scroll": "horizontal", "children": [{"size": [3000, 600]}]}]}]})")
                       .Get<Scroll>();
  const Scroll& inner = Get<Scroll>("inner");
  Flick({200, 0}, {-200, 60});
  Advance(3);
  const float across = inner.Offset().x;
  EXPECT_GT(across, 400);
  EXPECT_EQ(outer.Offset().y, 0);

  const WindowEvent turned{.kind = WindowEvent::Kind::Wheel, .point = OnScreen({}), .amount = {0, -1}};
  app->SetInBackground(true);
  InputFeed::HandleEvent(turned);
  app->SetInBackground(false);
  InputFeed::HandleEvent(turned);
  Advance(1);
  EXPECT_THAT(outer.Offset(), IsAt(0, 150)) << "only the second turn counts";
  Flick({0, 0}, {60, 250});
  EXPECT_GT(outer.Offset().y, 300);
  EXPECT_EQ(inner.Offset().x, across);
}

TEST_F(ScrollTest, PagesTurnOneForAFlickAndFallBackAfterAShortDrag) {
  Scroll& scroll = ShowScroll(12, R"("page": -1)");
  std::vector<int> pages;
  scroll.OnPage.Add(canvas, [&](int page) { pages.push_back(page); });
  Flick({0, -100}, {0, 100}, 4);
  Advance(1);
  Press({0, -100});
  MoveTo({0, 100}, 5);
  Step(10);
  Release();
  Advance(1);
  EXPECT_THAT(scroll.Offset(), IsAt(0, 600));
  EXPECT_THAT(pages, testing::ElementsAre(1));
}

TEST_F(ScrollTest, TheBarShowsThePlaceAndMovesIt) {
  Scroll& scroll = ShowScroll(12, R"("verticalBar": "#bar")");
  Step();
  EXPECT_THAT(BoxOf("grip").min, IsAt(260, 150));
  Flick({280, 280}, {280, 55});
  EXPECT_THAT(scroll.Offset(), IsAt(0, 900));
}

}  // namespace
