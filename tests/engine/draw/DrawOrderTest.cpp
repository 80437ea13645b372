#include "engine/draw/DrawOrder.h"

#include "engine/draw/Crop.h"
#include "engine/draw/Sorting.h"
#include "engine/objects/Fault.h"
#include "tests/engine/draw/DrawTest.h"

namespace {

class PlainWidget final : public Component, public WidgetBox {
  Box LocalBox() const override { return {{0, 0}, {1, 1}}; }
};

class SightLog final : public Component {
 public:
  void OnSeen(bool onScreen) override { heard += onScreen ? "+" : "-"; }
  std::string heard;
};

class DrawOrderTest : public DrawTest {
 protected:
  GameObject& Sorted(std::string_view name, std::string_view layer, std::optional<int> order,
                     GameObject* parent = nullptr) {
    return Sorting::Of(Square(name, {}, {}, parent).Object()).SetLayer(layer).SetOrder(order).Object();
  }

  static std::string BackToFront() {
    std::string names;
    for (const DrawOrder::Shown& shown : DrawOrder::Visible()) names.insert(0, shown.drawable->Object().Name());
    return names;
  }
};

TEST_F(DrawOrderTest, LayerThenOrderThenTree) {
  Sorted("g", "match3.ui", INT32_MIN);
  Sorted("f", "Floor10", {});
  Sorted("e", "Floor2", INT32_MAX);
  GameObject& parent = Sorted("c", "Floor2", 5);
  Sorted("d", "", {}, &parent);
  Sorted("b", "", -1, &parent);
  Square("a");
  EXPECT_EQ(BackToFront(), "abcdefg");
  EXPECT_EQ(Sorting::LayerOf(*parent.Find("b")), "Floor2");
  EXPECT_EQ(Sorting::OrderOf(*parent.Find("d")), 5);

  Sorting::Of(parent).SetLayer("SuspenseObjects");
  EXPECT_EQ(BackToFront(), "aefgbcd");
  EXPECT_FALSE(Screen::IsStarted());
}

TEST_F(DrawOrderTest, AnUnknownLayerIsAFaultAndSortsAsDefault) {
  Sorted("b", "Match3.Idel", 1);
  Sorted("c", "Default", 2);
  Square("a");
  EXPECT_EQ(BackToFront(), "abc");
  EXPECT_THAT(Fault::Take(), testing::ElementsAre(testing::HasSubstr("did you mean \"Match3.Idle\"")));
}

TEST_F(DrawOrderTest, ATemplateWithAnUnknownLayerIsToldTheLine) {
  WriteContent("templates/tile.json", "{\n\"layer\": \"Floor\" }");
  GameObject::Spawn("tile");
  EXPECT_THAT(Fault::Take(), testing::ElementsAre(testing::HasSubstr("tile.json:2")));
}

TEST_F(DrawOrderTest, NothingLeavesASortingGroup) {
  Sorted("e", "", 2);
  GameObject& group = Sorted("c", "", 1);
  group.Add<SortingGroup>();
  Sorted("d", "Match3.UI", 99, &group);
  Sorted("b", "", -1, &group);
  Square("a");
  EXPECT_EQ(BackToFront(), "abcde");
}

TEST_F(DrawOrderTest, AWidgetWithAnOrderHoldsItsSpritesButLetsOtherWidgetsAndLayersOut) {
  GameObject& popup = Sorted("b", "", 10);
  popup.Add<PlainWidget>();
  Sorted("f", "Match3.UI", {}, &popup);
  Sorted("e", "", 30, &popup).Add<PlainWidget>();
  Sorted("c", "", 99, &popup);
  Sorted("d", "", 20).Add<PlainWidget>();
  Sorted("a", "", 5);
  EXPECT_EQ(BackToFront(), "abcdef");
}

TEST_F(DrawOrderTest, CameraDepthComesFirstAlsoForObjectsThatDrawNothing) {
  Camera& front = AddCamera();
  front.SetDepth(1);
  front.SetChannels(1 << 5);
  camera->SetChannels(1);
  GameObject& empty = GameObject::Create("empty");
  empty.SetChannel(5);
  GameObject& high = Sorted("high", "SuspenseObjects", 9);
  GameObject& low = Square("low").Object();

  std::vector objects{&low, &empty, &high};
  DrawOrder::SortFrontToBack(objects);
  EXPECT_THAT(objects, testing::ElementsAre(&empty, &high, &low));
  front.SetDepth(-1);
  EXPECT_EQ(DrawOrder::Frontmost(objects), &high);
}

TEST_F(DrawOrderTest, OnlyWhatShowsIsListedWithItsCroppedBox) {
  GameObject& window = GameObject::Create("window");
  window.Add<PlainWidget>();
  window.Add<Crop>();
  Square("cut", {}, {}, &window);
  Square("outside", {-3, 0}, {}, &window);
  Square("away", {30, 0});
  Square("clear").SetAlpha(0);
  Square("disabled").SetEnabled(false);
  Square("destroyed").Object().Destroy();
  ASSERT_EQ(BackToFront(), "cut");
  EXPECT_EQ(DrawOrder::Visible()[0].box, (Box{{100, 50}, {110, 60}}));
  EXPECT_EQ(DrawOrder::Visible()[0].wholeBox, (Box{{90, 40}, {110, 60}}));
}

TEST_F(DrawOrderTest, OnSeenFollowsBoundsAndCamerasWithoutDrawing) {
  GameObject& piece = GameObject::Create("piece");
  Square("body", {}, {}, &piece);
  const SightLog& log = piece.Add<SightLog>();
  for (const float x : {0.0f, 10.9f, 11.1f, 12.0f}) {
    piece.SetPosition({x, 0});
    Step();
  }
  EXPECT_EQ(log.heard, "+-");
  camera->Object().SetPosition({5, 0});
  Step();
  piece.SetActive(false);
  Step();
  EXPECT_EQ(log.heard, "+-+-");
  EXPECT_FALSE(Screen::IsStarted());
}

TEST_F(DrawOrderTest, ACameraConvertsBothWays) {
  camera->Object().SetPosition({3, 1, -10});
  camera->Object().SetAngle(90);
  camera->SetViewport({{0.5f, 0}, {1, 1}});
  EXPECT_LT((camera->WorldToScreen({3, 3}) - Vec2(170, 50)).Length(), 1e-3);
  EXPECT_LT((camera->ScreenToWorld({170, 50}) - Vec2(3, 3)).Length(), 1e-3);
  EXPECT_LT((camera->WorldToView({3, 3}) - Vec2(0.7f, 0.5f)).Length(), 1e-3);

  EXPECT_EQ(Camera::Main(), camera.Get());
  camera->Object().Destroy();
  EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
