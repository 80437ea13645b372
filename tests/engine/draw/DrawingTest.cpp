#include "engine/draw/Cover.h"
#include "engine/draw/Crop.h"
#include "engine/draw/Cutout.h"
#include "engine/draw/Scratch.h"
#include "engine/objects/Fault.h"
#include "engine/time/Promise.h"
#include "tests/engine/draw/DrawTest.h"

namespace {

using DrawingTest = DrawTest;

constexpr Color kBlack = Color::Black();
constexpr Color kWhite = Color::White();

class HalfAlpha final : public Component, public SubtreeEffect {
  void Affect(Inherited& inherited) const override { inherited.alpha /= 2; }
};

TEST_F(DrawingTest, PicturesStandUprightAndFlip) {
  Picture picture(16, 16, kBlue);
  picture.Paste(Picture(8, 8, kRed), 0, 0);
  SpriteView& view = Square("view", {4, 2});
  view.SetSprite(Sprite::Of(picture));
  EXPECT_THAT(At({3.5f, 2.5f}), IsAbout(kRed));
  EXPECT_THAT(At({3.5f, 1.5f}), IsAbout(kBlue));
  EXPECT_THAT(At({2.9f, 2.5f}), IsAbout(kBlack));
  view.SetFlipX(true);
  EXPECT_THAT(At({4.5f, 2.5f}), IsAbout(kRed));
}

TEST_F(DrawingTest, GreyFlashAndBlendChangeTheDrawnColour) {
  const struct {
    const char* property;
    float value;
    float alpha;
    Color shown;
  } kCases[] = {
      {"unknown", 1, 0.5f, {0.75f, 0.25f, 0.25f}}, {"grey", 1, 1, {0.3f, 0.3f, 0.3f}},
      {"flash", 0.5f, 1, {1, 0.5f, 0.5f}},         {"flash", 1, 0.5f, {0.75f, 0.75f, 0.75f}},
      {"blend", 1, 0.25f, {0.75f, 0.5f, 0.5f}},    {"blend", 2, 0.5f, {0.5f, 0.25f, 0.25f}},
  };
  camera->SetBackground(Color{0.5f, 0.5f, 0.5f});
  for (const auto& [property, value, alpha, shown] : kCases) {
    SpriteView& original = Square("view", {}, kRed.WithAlpha(alpha));
    original.SetLook(property, value);
    GameObject& copy = original.Object().Copy();
    original.Object().Destroy();
    EXPECT_EQ(copy.Get<SpriteView>()->GetLook(property), value);
    EXPECT_THAT(At({}), IsAbout(shown)) << property << " " << value;
    copy.Destroy();
  }
}

TEST_F(DrawingTest, ClearPixelsLeaveNoDarkFringe) {
  Picture picture(2, 1);
  picture.At(0, 0) = Pixel::Of(kWhite);
  camera->SetBackground(kWhite);
  Square("view").SetSprite(Sprite::Of(picture));
  EXPECT_THAT(At({}), IsAbout(kWhite));
}

TEST_F(DrawingTest, FineLinesBlendWhenDrawnSmall) {
  for (const int period : {2, 4}) {
    Picture lines(20 * period, 20 * period, kBlack);
    for (int x = 0; x < lines.Width(); x += period) lines.Paste(Picture(1, lines.Height(), kWhite), x, 0);
    Square("view").SetSprite(Sprite::Of(lines));
    EXPECT_NEAR(At({}).r, 1.0 / period, 0.02);
  }
}

TEST_F(DrawingTest, SlicesKeepTheirBordersAndTilesRepeat) {
  Picture picture(30, 30, kRed);
  picture.Paste(Picture(10, 10, kGreen), 10, 10);
  Sprite frame = *Sprite::Of(picture);
  frame.pixelsPerUnit = 10;
  frame.borders = {8, 8, 8, 8};
  SpriteView& view = Square("view");
  view.SetSprite(std::make_shared<Sprite>(frame));
  view.SetSize(Vec2(16, 3));
  EXPECT_THAT(At({-7.5f, 0}), IsAbout(kRed));
  EXPECT_THAT(At({-4, 0}), IsAbout(kGreen));

  view.SetTiled(true);
  EXPECT_THAT(At({5.5f, 0}), IsAbout(kGreen));
  EXPECT_THAT(At({7.5f, 0}), IsAbout(kRed));
  EXPECT_THAT(At({8.5f, 0}), IsAbout(kBlack));
}

TEST_F(DrawingTest, SpritesOfOneAtlasShareADrawCallWhateverTheirLook) {
  for (const char* name : {"candy/red", "Candy/Blue", "candy/green"}) {
    SpriteView& view = Square(name);
    view.SetSprite(name);
    view.SetGrey(view.GetSprite()->name == "candy/blue");
    view.SetBlend(view.GetSprite()->name == "candy/red" ? BlendMode::Add : BlendMode::Normal);
  }
  Square("away", {50, 0});
  Screen::Capture();
  EXPECT_EQ(Screen::LastStatistics().drawables, 3);
  EXPECT_EQ(Screen::LastStatistics().drawCalls, 1);
}

TEST_F(DrawingTest, AlphaAndCropsAreHandedDown) {
  GameObject& outer = GameObject::Create("outer");
  outer.Add<HalfAlpha>();
  outer.Add<Crop>().SetSize(Vec2(1, 9));
  GameObject& inner = GameObject::Create("inner", &outer);
  inner.Add<Crop>().SetSize(Vec2(9, 1));
  Square("view", {}, kWhite.WithAlpha(0.5f), &inner);
  Square("beside", {4, 0});
  EXPECT_THAT(At({}), IsAbout(kWhite * 0.25f));
  EXPECT_THAT(At({0.8f, 0}), IsAbout(kBlack));
  EXPECT_THAT(At({0, 0.8f}), IsAbout(kBlack));
  EXPECT_THAT(At({4, 0}), IsAbout(kWhite));
}

TEST_F(DrawingTest, ACutoutErasesItsShapesOrAllButThem) {
  camera->SetBackground(kBlue);
  SpriteView& veil = Square("veil", {1, 1}, kRed);
  veil.SetSize(Vec2(12, 6));
  Cutout& cutout = veil.Object().Add<Cutout>();
  for (const float x : {-3.0f, 3.0f}) Square("hole", {x, 1}, kGreen, &veil.Object()).Object().Add<CutoutShape>();
  for (const bool inverse : {false, true}) {
    cutout.SetInverse(inverse);
    EXPECT_THAT(At({-2, 2}), IsAbout(inverse ? kRed : kBlue));
    EXPECT_THAT(At({4, 2}), IsAbout(inverse ? kRed : kBlue));
    EXPECT_THAT(At({1, 2}), IsAbout(inverse ? kBlue : kRed));
    EXPECT_THAT(At({4, 0}), IsAbout(inverse ? kBlue : kRed));
  }
}

TEST_F(DrawingTest, AShapeCanCutItsOwnChildrenAndShowItself) {
  camera->SetBackground(kBlue);
  GameObject& hole = Square("hole", {0, 0}, kGreen).Object();
  Square("veil", {0, 0}, kRed, &hole).SetSize(Vec2(12, 6));
  hole.Add<Cutout>();
  CutoutShape& shape = hole.Add<CutoutShape>();
  shape.isOwnOnly = true;
  for (const bool shown : {false, true}) {
    shape.isShown = shown;
    EXPECT_THAT(At({0, 0}), IsAbout(shown ? kGreen : kBlue));
    EXPECT_THAT(At({4, 0}), IsAbout(kRed));
  }
}

TEST_F(DrawingTest, ACoverLeavesASoftHole) {
  Cover& cover = GameObject::Create("cover").Add<Cover>();
  cover.SetHoleInWorld(Box::Around({2, 0}, {4, 4}));
  EXPECT_THAT(At({3.8f, 0}), IsAbout(kBlack));
  EXPECT_THAT(At({3.8f, 1.8f}), IsAbout(kWhite));
  EXPECT_THAT(At({-9.9f, -4.9f}), IsAbout(kWhite));
  cover.SetShape(Cover::Shape::Rectangle);
  cover.SetSoftness(2.1f);
  cover.SetSize(Vec2(16, 8));
  EXPECT_THAT(At({3.8f, 1.8f}), IsAbout(kBlack));
  EXPECT_THAT(At({5.01f, 0}), IsAbout(kWhite * 0.5f));
  EXPECT_THAT(At({-9, 0}), IsAbout(kBlack));
}

TEST_F(DrawingTest, AScratchIsRubbedAwayAndRestored) {
  camera->SetBackground(kBlue);
  Scratch& scratch = GameObject::Create("scratch").Add<Scratch>();
  scratch.SetSize(Vec2(10, 8));
  scratch.SetSoftness(0);
  scratch.Stamp({-2, 2}, 2);
  EXPECT_NEAR(scratch.ErasedShare(), kPi / 80, 0.002);
  EXPECT_THAT(At({-2, 2}), IsAbout(kBlue));
  EXPECT_THAT(At({-2, -2}), IsAbout(kWhite));
  scratch.Stroke({-9, -2}, {9, -2}, 1);
  scratch.Stamp({0, -90}, 1);
  EXPECT_THAT(At({-2, -2}), IsAbout(kBlue));
  scratch.Restore();
  EXPECT_THAT(At({-2, 2}), IsAbout(kWhite));
}

TEST_F(DrawingTest, ALaterCameraFillsOnlyItsViewport) {
  Square("view", {-5, 0}, kRed);
  Camera& inset = AddCamera();
  inset.SetViewport({{0.5f, 0}, {1, 1}});
  inset.SetBackground(kGreen);
  EXPECT_THAT(At({0.5f, 0}), IsAbout(kRed));
  EXPECT_THAT(At({-0.5f, 0}), IsAbout(kBlack));
  EXPECT_THAT(At({5, 0}), IsAbout(kGreen));
}

TEST_F(DrawingTest, PicturesFollowTheDeviceAndTexturesOutliveAnApp) {
  Square("view");
  EXPECT_THAT(At({}), IsAbout(kWhite));
  Device::Change(Device::Tablet());
  EXPECT_EQ(Screen::Capture().Height(), Device::Tablet().height);

  setup.drawing = Setup::Drawing::Offscreen;
  Restart();
  camera = &AddCamera();
  Square("view");
  Step();
  EXPECT_EQ(Screen::LastStatistics().drawables, 1);
  EXPECT_THAT(At({}), IsAbout(kWhite));
}

TEST_F(DrawingTest, APageLooksTheSameReadInStripsOrDecodedAhead) {
  Square("view").SetSprite("scene/5-tea");
  const Picture inStrips = Screen::Capture();
  Restart();
  AddCamera();
  ASSERT_TRUE(Screen::Start());
  Assets::LoadLater<Sprite>("scene/5-tea").Then(Forever(), [&](const SpritePtr& sprite) {
    Square("view").SetSprite(sprite);
  });
  Step(2);
  EXPECT_TRUE(std::ranges::equal(Screen::Capture().Pixels(), inStrips.Pixels()));
  EXPECT_EQ(Screen::LastStatistics().drawables, 1);
}

TEST_F(DrawingTest, SizesAreKnownWithoutReadingAPageAndABrokenOneShows) {
  WriteContent("atlases/own.json", R"({ "pages": [{ "file": "atlases/own-0.qoi", "size": [64, 64] }], "sprites": {
    "own/door": { "page": 0, "rect": [2, 2, 20, 10], "size": [40, 20], "pivot": [0, 0.5], "pixelsPerUnit": 10 } } })");
  WriteContent("atlases/own-0.qoi", "qoif");
  SpriteView& view = GameObject::Create("door").Add<SpriteView>();
  view.SetSprite("own/door");
  Step();
  EXPECT_EQ(view.Bounds(), (Box{{0, -1}, {4, 1}}));
  EXPECT_THAT(Fault::Take(), testing::IsEmpty());

  EXPECT_THAT(At({2, 0}), testing::Not(IsAbout(kBlack)));
  view.SetSprite("own/dor");
  EXPECT_EQ(view.GetSprite(), Sprite::Placeholder());
  EXPECT_THAT(Fault::Take(), testing::ElementsAre(testing::HasSubstr("own-0.qoi"), testing::HasSubstr("own/door")));
}

}  // namespace
