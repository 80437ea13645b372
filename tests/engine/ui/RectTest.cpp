#include "tests/engine/ui/UiTest.h"

namespace {

using RectTest = UiTest;

struct SizeWitness final : Component {
  void OnResized() override { sizes.push_back(Object().Get<Rect>()->Size()); }
  std::vector<Vec2> sizes;
};

TEST_F(RectTest, AnchorsAndMarginsPlaceAWidget) {
  const std::pair<std::string_view, Box> cases[] = {
      {R"("size": [200, 100], "at": [10, 20])", {{-90, -30}, {110, 70}}},
      {R"("size": 100, "anchor": "top left", "pivot": "top left")", {{-960, 440}, {-860, 540}}},
      {R"("size": 100, "anchor": [0.75, 0])", {{430, -590}, {530, -490}}},
      {R"("stretch": [10, 20, 30, 40], "pivot": "left")", {{-950, -500}, {930, 520}}},
      {R"("stretch": [10, null, 30, null], "size": [0, 80], "anchor": "top")", {{-950, 500}, {930, 580}}},
      {R"("anchor": {"min": "bottom", "max": "top right"})", {{0, -540}, {960, 540}}},
      {R"("image": "ui/badge")", {{-28, -29}, {28, 29}}},
      {R"("image": "ui/badge", "size": [112, -1])", {{-56, -58}, {56, 58}}},
  };
  for (const auto& [fields, expected] : cases) {
    GameObject& widget = Show(Concat("{", fields, "}"));
    for (const GameObject* const object : {&widget, &widget.Copy(widget.Parent())}) {
      const Box box = object->Get<Rect>()->BoxIn(canvas->Object());
      EXPECT_THAT(box.min, IsAt(expected.min.x, expected.min.y)) << fields;
      EXPECT_THAT(box.max, IsAt(expected.max.x, expected.max.y)) << fields;
    }
  }
}

TEST_F(RectTest, BothPositionsAgreeWhicheverIsSet) {
  GameObject& icon = Show(R"({"size": 100, "anchor": "right"})");
  Rect& rect = *icon.Get<Rect>();
  icon.SetPosition({1, 2});
  EXPECT_THAT(rect.AnchoredPosition(), IsAt(-860, 200));

  icon.SetPosition({2, 0});
  Device::Change(Device::LongPhone());
  Step();
  EXPECT_THAT(icon.LocalPosition(), IsAt(440, 0));
  rect.SetAnchoredPosition({-760, 0});
  rect.SetAnchoredPosition({-100, 0});
  EXPECT_THAT(icon.Position(), IsAt(11, 0));
}

TEST_F(RectTest, ANewParentKeepsThePlaceInTheWorldOrAtTheAnchor) {
  GameObject& window = Show(R"({"size": 400, "children": [{"name": "icon", "size": 10, "anchor": "top left"}]})");
  GameObject& icon = *window.Find("icon");
  icon.SetParent(&canvas->Object());
  EXPECT_THAT(BoxOf("icon").Center(), IsAt(-200, 200));

  icon.Get<Rect>()->SetAnchoredPosition({5, 0});
  icon.SetParent(&window, Keep::Local);
  EXPECT_THAT(BoxOf("icon").Center(), IsAt(-195, 200));
}

TEST_F(RectTest, APivotChangesInPlace) {
  Show(R"({"children": [{"name": "a", "stretch": [10, null, 30, null], "size": 50, "scale": 2}]})");
  const Box before = BoxOf("a");
  Get("a").SetPivotInPlace({0, 1});
  EXPECT_THAT(BoxOf("a").min, IsAt(before.min.x, before.min.y));
}

TEST_F(RectTest, OnResizedComesOnceWithTheWholeSizeAndWaitsForActivation) {
  GameObject& window = Show(R"({"size": 400, "children": [{"name": "inner", "stretch": 10}]})");
  Step();
  const auto& sizes = window.Find("inner")->Add<SizeWitness>().sizes;
  window.Get<Rect>()->SetSize({200, 100});
  window.Get<Rect>()->SetAnchoredPosition({5, 5});
  window.SetActive(false);
  window.Get<Rect>()->SetWidth(300);
  EXPECT_EQ(sizes.size(), 1u);
  window.SetActive(true);
  Step();
  EXPECT_THAT(sizes, testing::ElementsAre(IsAt(180, 80), IsAt(280, 80)));
}

TEST_F(RectTest, TheCanvasShowsAtLeastItsReferenceAndTheSafeAreaLeavesNotchesOut) {
  Rect& safe = *Show(R"({"stretch": 0, "components": {"SafeArea": {}}})").Get<Rect>();
  Device::Change(Device::Tablet());
  EXPECT_THAT(canvas->Size(), IsAt(1920, 1440));
  canvas->SetMatch(Canvas::Match::Height);
  EXPECT_THAT(safe.Size(), IsAt(1440, 1080));
  Device::Change(Device::LongPhone());
  EXPECT_THAT(safe.ScreenBox().min, IsAt(130, 0));
  EXPECT_THAT(safe.Size(), IsAt(2140, 1080));
}

TEST_F(RectTest, AStageGoesOnCoveringAScreenThatIsUnfolded) {
  const Rect& stage = *Show(R"({"size": [2592, 1080], "components": {"ScaleToCover": {}}})").Get<Rect>();
  Step();
  for (const Device& device : {Device::Tablet(), Device::LongPhone()}) {
    Device::Change(device);
    EXPECT_THAT(stage.ScreenBox().min.y, testing::FloatNear(0, 0.1f));
    EXPECT_THAT(stage.ScreenBox().max.y, testing::FloatNear(float(device.height), 0.1f));
  }
}

TEST_F(RectTest, TheCanvasFollowsItsCameraAndMakesDoWithoutOne) {
  const Rect& corner = *Show(R"({"size": 100, "anchor": "top right"})").Get<Rect>();
  GameObject& piece = GameObject::Create("piece", &canvas->WorldRoot());
  piece.SetLocalPosition({1, 0});
  camera->Object().SetPosition({30, 40});
  camera->SetSize(10.8f);
  EXPECT_THAT(corner.WorldCenter(), IsAt(49.2f, 50.8f));
  EXPECT_THAT(piece.Position(), IsAt(31, 40));

  camera->Object().Destroy();
  Step();
  ASSERT_TRUE(canvas->GetCamera());
  EXPECT_THAT(corner.ScreenBox().Center(), IsAt(1920, 1080));
}

}  // namespace
