#include "engine/ui/Layout.h"
#include "engine/ui/List.h"
#include "engine/ui/Scroll.h"
#include "tests/engine/ui/UiTest.h"

namespace {

// Shows a list in a view of 600 x 600. `lengths` has the length of each row; tests change it to add and remove rows.
class ListTest : public UiTest {
 protected:
  List& ShowList(std::vector<float> itemLengths, std::string_view fields = R"("list": "cell")") {
    lengths = std::move(itemLengths);
    WriteContent("templates/cell.json",
                 R"({"stretch": [0, null, 0, null], "size": 100, "components": {"Button": {}}})");
    List& list = *Show(Concat(R"({"size": 600, )", fields, "}")).Get<List>();
    list.SetSource({.count = [this] { return int(lengths.size()); },
                    .fill =
                        [this](GameObject& cell, int index) {
                          ++fills;
                          cell.Get<Rect>()->SetHeight(lengths.at(index));
                        }});
    return list;
  }
  static std::vector<float> Uneven(int count) {
    std::vector<float> list;
    for (int i = 0; i < count; ++i) list.push_back(float(60 + i * 37 % 140));
    return list;
  }
  Box ItemBox(const List& list, int index) const {
    return Ref<GameObject>(list.CellAt(index))->Get<Rect>()->BoxIn(canvas->Object());
  }

  std::vector<float> lengths;
  int fills = 0;
};

TEST_F(ListTest, TenThousandItemsNeedAScreenfulOfCellsThatLeaveNoGap) {
  List& list = ShowList(Uneven(10'000));
  Flick({0, -250}, {0, 250}, 3);
  for (int frame = 0; frame < 100; ++frame, Step()) {
    ASSERT_GE(ItemBox(list, list.FirstVisible()).max.y, 300);
    ASSERT_LE(ItemBox(list, list.LastVisible()).min.y, -300);
    for (int i = list.FirstVisible(); i < list.LastVisible(); ++i) {
      ASSERT_NEAR(ItemBox(list, i).min.y, ItemBox(list, i + 1).max.y, 0.1f);
    }
  }
  EXPECT_GT(list.FirstVisible(), 25);
  EXPECT_LT(list.GetScroll().Content()->Object().ChildCount(), 12);
  EXPECT_LT(fills, list.LastVisible() * 3 / 2);
}

TEST_F(ListTest, ShowItemFindsUnmeasuredItemsAndClampsItsIndex) {
  List& list = ShowList(Uneven(500));
  list.ShowItem(300, 0.5f);
  EXPECT_THAT(ItemBox(list, 300).Center(), IsAt(0, 0));
  list.ShowItem(9999);
  EXPECT_THAT(ItemBox(list, 499).min, IsAt(-300, -300));
  list.ShowItem(100, 0, 0.5f);
  Advance(1.5);
  EXPECT_THAT(ItemBox(list, 100).max, IsAt(300, 300));
}

TEST_F(ListTest, ItemsThatTurnUpAboveDoNotJoltWhatIsUnderTheFinger) {
  List& list = ShowList(Uneven(500));
  list.ShowItem(300, 0);
  Press({0, 290});
  MoveTo({0, 250});
  for (int step = 1; step <= 25; ++step) {
    MoveTo({0, float(250 - step * 20)});
    ASSERT_THAT(ItemBox(list, 300).max, IsAt(300, 300 - step * 20));
  }
}

TEST_F(ListTest, ReloadKeepsThePlaceThatItIsAskedTo) {
  List& list = ShowList(Uneven(100));
  list.ShowItem(50, 0);
  Step();
  lengths.push_back(80);
  list.Reload(List::KeepPlace);
  EXPECT_THAT(ItemBox(list, 50).max, IsAt(300, 300));
  lengths.insert(lengths.begin(), 7, 90);
  list.Reload(List::KeepEnd);
  EXPECT_THAT(ItemBox(list, 57).max, IsAt(300, 300));

  lengths.resize(3);
  Step();
  EXPECT_THAT(ItemBox(list, 0).max, IsAt(300, 300));
  lengths.clear();
  list.Reload();
  EXPECT_EQ(list.FirstVisible(), -1);
}

TEST_F(ListTest, AKnownItemKeepsItsPlaceWhateverComesAndGoesBeforeIt) {
  List& list = ShowList(Uneven(100));
  std::vector<float*> items;
  std::vector<float> all = lengths;
  for (float& length : all) items.push_back(&length);
  list.SetSource({.count = [&] { return int(items.size()); },
                  .fill = [](GameObject&, int) {},
                  .size = [&](int at) { return *items[at]; },
                  .item = [&](int at) { return items[at]; }});
  list.ShowItem(50, 0);
  Step();
  items.erase(items.begin() + 3, items.begin() + 10);
  items.push_back(items[0]);
  list.Reload(List::KeepPlace);
  EXPECT_THAT(ItemBox(list, 43).max, IsAt(300, 300));
  // If the first item in view is removed, the next item stays where it was.
  items.erase(items.begin() + 43);
  list.Reload(List::KeepPlace);
  EXPECT_THAT(ItemBox(list, 43).max, IsAt(300, 300 - all[50]));
}

TEST_F(ListTest, AChatStaysAtItsEndUnlessThePlayerReadsAbove) {
  List& list = ShowList(Uneven(40));
  list.StickToEnd();
  lengths.push_back(170);
  list.Reload(List::KeepPlace);
  EXPECT_THAT(ItemBox(list, 40).min, IsAt(-300, -300));
  list.CellAt(40)->Get<Rect>()->SetHeight(lengths[40] = 250);
  list.Resized();
  EXPECT_THAT(ItemBox(list, 40).min, IsAt(-300, -300));

  Flick({0, 200}, {0, -200}, 30);
  Advance(3);
  const int first = list.FirstVisible();
  lengths.push_back(170);
  list.Reload(List::KeepPlace);
  EXPECT_EQ(list.FirstVisible(), first);
  EXPECT_FALSE(list.IsAtEnd());
}

TEST_F(ListTest, AnInactiveListWaitsUntilItIsEnabled) {
  List& list = ShowList(Uneven(100), R"("list": "cell", "active": false)");
  list.ShowItem(60, 1);
  Step();
  EXPECT_EQ(fills, 0);
  list.Object().SetActive(true);
  EXPECT_THAT(ItemBox(list, 60).min, IsAt(-300, -300));
}

TEST_F(ListTest, ACellThatScrollsAwayEndsItsUse) {
  List& list = ShowList(Uneven(100));
  const Lease<GameObject> first = list.CellAt(0);
  list.Refresh(0);
  EXPECT_TRUE(first.Get());
  list.GetScroll().SetVertical(0.5f);
  EXPECT_FALSE(first.Get());
}

TEST_F(ListTest, AListRunsAcrossInLanesWithGivenSizes) {
  WriteContent("templates/card.json", R"({"size": [10, 200]})");
  List& list =
      *Show(
           R"({"size": 600, "scroll": "horizontal", "list": {"cell": "card", "lanes": 2, "spacing": 20, "padding": 10}})")
           .Get<List>();
  list.SetSource({.count = [] { return 9; }, .size = [](int) { return 180.0f; }});
  EXPECT_THAT(ItemBox(list, 3).min, IsAt(-90, -250));
  EXPECT_THAT(list.GetScroll().Range(), IsAt(400, 0));
}

TEST_F(ListTest, AScreenAtRestCostsNoLayout) {
  ShowList(Uneven(100));
  Show(R"({"row": 8, "children": [{"text": "Play"}, {"image": "ui/badge"}]})");
  Step(2);
  const int64_t work = Layout::WorkCount();
  const int filled = fills;
  Step(30);
  EXPECT_EQ(Layout::WorkCount(), work);
  EXPECT_EQ(fills, filled);
}

}  // namespace
