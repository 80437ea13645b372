#include "engine/ui/Column.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using LayoutTest = UiTest;

TEST_F(LayoutTest, LayoutsPlaceTheirLastChild) {
  struct Case {
    std::string_view parent;
    std::string_view last;
    Box expected;
  };
  // In each case, the parent also has two children of 100 x 50 before `last`.
  const Case cases[] = {
      {R"("row": 10)", R"("size": 40)", {{90, -20}, {130, 20}}},
      {R"("size": [400, 100], "row": {"align": "top left", "padding": 5})", R"("size": 40)", {{5, 5}, {45, 45}}},
      {R"("size": [400, 100], "row": 10)", R"("stretch": [0, 5, 0, 15])", {{20, -35}, {200, 45}}},
      {R"("size": [300, 100], "row": {"even": true, "fill": true})", R"("size": 10)", {{50, -50}, {150, 50}}},
      {R"("size": [900, 100], "row": {"spread": true})", R"("size": 40)", {{410, -20}, {450, 20}}},
      {R"("size": [230, 100], "row": 0)",
       R"("size": 90, "components": {"LayoutItem": {"flexible": 1}})",
       {{85, -45}, {115, 45}}},
      {R"("size": [230, 100], "row": 0)",
       R"("size": 90, "components": {"LayoutItem": {"yields": true}})",
       {{85, -45}, {115, 45}}},
      {R"("size": [400, 100], "row": 0)",
       R"("size": 90, "components": {"LayoutItem": {"yields": true}})",
       {{55, -45}, {145, 45}}},
      {R"("row": 10)", R"("size": 40, "components": {"LayoutItem": {"ignore": true}})", {{-20, -20}, {20, 20}}},
      {R"("column": 10)", R"("size": 40)", {{-20, -80}, {20, -40}}},
      {R"("column": {"reverse": true, "align": "right"})", R"("size": 40)", {{10, 30}, {50, 70}}},
      {R"("size": [250, -1], "grid": 10)", R"("size": [100, 50])", {{-105, -55}, {-5, -5}}},
      {R"("grid": {"columns": 2, "cell": 60, "centerLast": true})", R"("size": 1)", {{-30, -60}, {30, 0}}},
      {R"("grid": {"rows": 2, "cell": 60})", R"("size": 1)", {{0, 0}, {60, 60}}},
      {R"("size": [400, 100])", R"("components": {"AspectFit": {"ratio": 2}})", {{-100, -50}, {100, 50}}},
      {R"("size": [400, 100])",
       R"("components": {"AspectFit": {"ratio": 2, "mode": "cover"}})",
       {{-200, -100}, {200, 100}}},
  };
  for (const Case& one : cases) {
    GameObject& parent =
        Show(Concat("{", one.parent, R"(, "children": [{"repeat": 2, "name": "c{i}", "size": [100, 50]},)",
                    R"({"name": "last", )", one.last, "}]}"));
    EXPECT_THAT(BoxOf("last").min, IsAt(one.expected.min.x, one.expected.min.y)) << one.parent << one.last;
    EXPECT_THAT(BoxOf("last").max, IsAt(one.expected.max.x, one.expected.max.y)) << one.parent << one.last;
    parent.Destroy();
  }
}

TEST_F(LayoutTest, AChangeDeepInsideIsSeenFromOutsideAtOnce) {
  const Rect& outer = *Show(R"({"column": 10, "children": [{"name": "a", "size": 100},
    {"name": "row", "row": 0, "children": [{"name": "b", "size": 100}, {"name": "c", "size": 100}]}]})")
                           .Get<Rect>();
  Step();
  EXPECT_THAT(outer.Size(), IsAt(200, 210));
  Get("c").SetSize({300, 200});
  EXPECT_THAT(outer.Size(), IsAt(400, 310));
  Get("b").Object().SetActive(false);
  EXPECT_THAT(outer.Size(), IsAt(300, 310));
  Get("a").Object().Destroy();
  EXPECT_THAT(BoxOf("c").Center(), IsAt(0, 0));
}

TEST_F(LayoutTest, ABalloonWrapsItsTextAtItsWidestAndGrowsDownwards) {
  const Rect& balloon = *Show(R"({"column": {"padding": 20}, "components": {"Fit": {"max": [400, 0]}},
    "children": [{"name": "words", "text": "Hi", "style": "body"}]})")
                             .Get<Rect>();
  const Vec2 small = balloon.Size();
  Get<Text>("words").SetText("The cake is in the oven and the cat is asleep on the warm kitchen table.");
  EXPECT_LT(small.x, 150);
  EXPECT_LE(balloon.Width(), 400);
  EXPECT_GT(balloon.Height(), small.y * 2);
  EXPECT_THAT(balloon.Size() - Get("words").Size(), IsAt(40, 40));
  EXPECT_FALSE(Get<Text>("words").IsCut());
}

TEST_F(LayoutTest, ADisabledLayoutLeavesItsChildrenWhereTheyAre) {
  Column& column = *Show(R"({"column": 0, "children": [{"repeat": 3, "name": "c{i}", "size": 100}]})").Get<Column>();
  Step();
  column.SetEnabled(false);
  Get("c0").Object().Destroy();
  Step();
  EXPECT_THAT(BoxOf("c2").Center(), IsAt(0, -100));
  column.SetEnabled(true);
  EXPECT_THAT(BoxOf("c2").Center(), IsAt(0, -50));
}

TEST_F(LayoutTest, ATextThatChangesWithinItsBoxLeavesAMovedNeighbourAlone) {
  Show(R"({"row": 0, "children": [{"name": "timer", "text": "1", "size": 100}, {"name": "icon", "size": 100}]})");
  Get("icon").SetAnchoredPosition({500, 0});
  Step();
  Get<Text>("timer").SetText("22");
  Step();
  EXPECT_THAT(BoxOf("icon").Center(), IsAt(500, 0));
}

}  // namespace
