#include "engine/draw/SkeletonView.h"
#include "engine/draw/Sorting.h"
#include "engine/objects/Template.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"
#include "game/core/helpers/KovrinExtensionsMethods.h"
#include "game/core/helpers/KovrinObjectExtensions.h"
#include "game/core/helpers/LightweightBezierSpline.h"
#include "game/core/helpers/SkeletonAnimationExtensions.h"
#include "game/core/helpers/SortingLayerUtils.h"
#include "game/core/helpers/TimerHelper.h"
#include "game/core/shelf/SpriteCollection.h"
#include "tests/support/EngineTest.h"

namespace {

using namespace KovrinExtensionsMethods;
using SceneHelpers = EngineTest;

GameObject& Make(std::string_view json) { return Template::Parse("made", json)->Spawn(); }

struct Entry {
  int GetWeight() const { return value; }
  int GetPriority() const { return value; }
  bool operator==(const Entry&) const = default;

  int value = 0;
  int id = 0;
};

TEST_F(SceneHelpers, WeightedSampledAndPriorityPicksAreRight) {
  const std::vector<int> numbers{1, 2, 3, 4, 5};
  for (int round = 0; round < 50; ++round) {
    EXPECT_EQ(GetWeightedRandom(std::vector<Entry>{{0, 1}, {5, 2}, {0, 3}}).id, 2);
    const std::vector<int> sample = SelectSample(numbers, 3);
    EXPECT_TRUE(sample.size() == 3 && std::ranges::is_sorted(sample));
  }
  EXPECT_EQ(GetWeightedRandom(std::vector<const Entry*>()), nullptr);
  EXPECT_EQ(SelectSample(numbers, 9), numbers);
  EXPECT_EQ(GetMostPrioritised(std::vector<Entry>{{2}, {5, 1}, {5, 2}, {1}}), (std::vector<Entry>{{5, 1}, {5, 2}}));
  EXPECT_TRUE(GetMostPrioritised(std::vector<Entry>{{-3}, {-3}}).empty());
}

TEST_F(SceneHelpers, CallsAfterExactlySoManyFrames) {
  bool called = false;
  RunFor(Forever(), CallAfterNFrame(2, {Forever(), [&] { called = true; }}));
  Step();
  EXPECT_FALSE(called);
  Step();
  EXPECT_TRUE(called);
}

TEST_F(SceneHelpers, SplinesRunThroughTheirPoints) {
  LightweightBezierSpline spline;
  spline.AddPoint({0, 0}, {0, 5});
  spline.AddPoint({10, 0}, {0, -5});
  EXPECT_EQ(spline.GetPoint(0.5f), Vec3(5, 3.75f));
  EXPECT_EQ(spline.GetPoint(1.5f), Vec3(10, 0));
  spline.loop = true;
  EXPECT_EQ(spline.GetPoint(0.75f), Vec3(5, -3.75f));
  EXPECT_EQ(spline.GetPoint(1), Vec3());
  spline.Item(0)->handleMode = LightweightBezierPoint::HandleMode::Aligned;
  spline.Item(0)->SetFollowingControlPointLocalPosition({3, 0});
  EXPECT_EQ(spline.Item(0)->precedingControlPointLocalPosition(), Vec3(-5, 0));
}

TEST_F(SceneHelpers, ALiftedTreeComesBackAsItWas) {
  GameObject& root = Make(R"({ "sprite": "candy/red", "order": 3, "layer": "Match3.Idle", "children": [
    { "name": "own", "sprite": "candy/red", "order": 5 }, { "name": "heir", "sprite": "candy/red" } ] })");
  const auto orders = [&] {
    return std::array{Sorting::OrderOf(root), Sorting::OrderOf(*root.Child(0)), Sorting::OrderOf(*root.Child(1))};
  };
  SortingLayerUtils::IncreaseAllSortingOrders(root, 10);
  EXPECT_EQ(orders(), (std::array{23, 15, 13}));
  SortingLayerUtils::IncreaseAllSortingOrders(root, -10);
  EXPECT_EQ(orders(), (std::array{3, 5, 3}));

  const auto previous = SortingLayerUtils::ChangeAllLayerNames(root, "Match3.Swap");
  EXPECT_EQ(Sorting::LayerOf(*root.Child(1)), "Match3.Swap");
  root.Child(0)->Destroy();
  SortingLayerUtils::ApplyPreviousLayers(previous);
  EXPECT_EQ(Sorting::LayerOf(*root.Find("heir")), "Match3.Idle");
}

TEST_F(SceneHelpers, BobsBetweenHalfAndAllOfItsAmount) {
  const GameObject& bobbing = Make(R"({ "at": [1, 2], "components": { "PositionAnimator": {} } })");
  Advance(0.5);
  EXPECT_NEAR(bobbing.LocalPosition().y, 12, 0.05);
  Advance(1.5);
  EXPECT_NEAR(bobbing.LocalPosition().y, 7, 0.05);
  EXPECT_EQ(bobbing.LocalPosition().x, 1);
}

TEST_F(SceneHelpers, ASlotShowsAnotherPictureInTheSamePlace) {
  SkeletonView& cat = *Make(R"({ "skeleton": "cat" })").Get<SkeletonView>();
  const std::vector<Vec2> corners = cat.Slot("hat")->Points();
  SkeletonAnimationExtensions::ChangeTexture(cat, Sprite::Named("candy/red"), "hat");
  EXPECT_EQ(cat.Slot("hat")->Image()->uv, Sprite::Named("candy/red")->uv);
  EXPECT_EQ(cat.Slot("hat")->Points(), corners);
  SkeletonAnimationExtensions::ToggleSlot(cat, "hat", 0.5f);
  SkeletonAnimationExtensions::ChangeSlotColor(cat, "hat", Color::Black());
  EXPECT_EQ(SkeletonAnimationExtensions::GetSlotColor(cat, "hat"), Color::Black().WithAlpha(0.5f));
}

TEST_F(SceneHelpers, ACollectionFallsBackOnItsLastSprite) {
  WriteContent("sweets.json", R"({ "Sprites": ["candy/red", "candy/blue", "candy/green"] })");
  const auto sweets = Assets::Load<SpriteCollection>("sweets");
  EXPECT_EQ(sweets->GetSprite("blue")->name, "candy/blue");
  EXPECT_EQ(sweets->GetSprite("grey")->name, "candy/green");
}

TEST_F(SceneHelpers, TheNotchNarrowsOnlyTheSides) {
  const GameObject& canvas = Make(R"({ "stretch": 0, "components": { "Canvas": {} }, "children": [
    { "name": "panel", "stretch": 0, "components": { "NotchSafeArea": { "RightMargin": 10 } } } ] })");
  Advance(0.2);
  const Box box = canvas.Child(0)->Get<Rect>()->ScreenBox();
  EXPECT_NEAR(box.min.x, 104, 0.1);
  EXPECT_NEAR(box.max.x, 1826, 0.1);
  EXPECT_NEAR(box.Height(), float(Device::Current().height), 0.1);
}

TEST_F(SceneHelpers, ASubTimerLeavesItsKeyRunning) {
  TimerHelper::Clear();
  TimerHelper::StartTimer("load");
  Advance(2);
  TimerHelper::StartTimer("load", "map");
  Advance(3);
  TimerHelper::EndTimer("load", "map");
  EXPECT_NEAR(TimerHelper::GetElapsedTime("load"), 5, 0.01);
  const Json::Node times = TimerHelper::GetTimesAsExtra({"load"});
  EXPECT_TRUE(times["load_Details"].Has("map"));
  EXPECT_FALSE(times.Has("markedTimes"));
  EXPECT_NEAR(TimerHelper::GetFinishedTimerInfo("load", true), 5, 0.01);
  EXPECT_EQ(TimerHelper::GetElapsedTime("load"), -1);
}

}  // namespace
