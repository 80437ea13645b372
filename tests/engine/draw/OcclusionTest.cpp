#include "engine/draw/Crop.h"
#include "engine/objects/Strings.h"
#include "tests/engine/draw/DrawTest.h"

namespace {

class OcclusionTest : public DrawTest {
 protected:
  SpriteView& FullScreen(Color color) {
    SpriteView& view = Square("screen", {}, color);
    view.SetSprite("ui/white");
    view.SetSize(Vec2(20, 10));
    return view;
  }

  static Screen::Statistics Drawn() {
    Screen::Capture();
    return Screen::LastStatistics();
  }
};

TEST_F(OcclusionTest, OnlyWhatIsOpaqueHidesWhatLiesBehind) {
  const struct {
    const char* what;
    void (*change)(SpriteView&);
    float overdraw;
    Color atTheLeft;
  } kCases[] = {
      {"opaque", [](SpriteView&) {}, 1, kBlue},
      {"faded", [](SpriteView& view) { view.SetAlpha(0.5f); }, 2.02f, {0.5f, 0, 0.5f}},
      {"adding", [](SpriteView& view) { view.SetBlend(BlendMode::Add); }, 2.02f, {1, 0, 1}},
      {"half aside", [](SpriteView& view) { view.Object().SetLocalPosition(Vec2(10, 0)); }, 1.02f, kRed},
      {"cropped", [](SpriteView& view) { view.Object().Add<Crop>().SetSize(Vec2(4, 10)); }, 1.02f, kRed},
      {"behind", [](SpriteView& view) { view.SetSortingOrder(-1); }, 1.02f, kRed},
  };
  FullScreen(kRed);
  Square("small", {-6, 3}, kGreen);
  for (const auto& [what, change, overdraw, atTheLeft] : kCases) {
    SpriteView& front = FullScreen(kBlue);
    change(front);
    EXPECT_THAT(At({-9, 0}), IsAbout(atTheLeft)) << what;
    EXPECT_NEAR(Screen::LastStatistics().overdraw, overdraw, 0.005) << what;
    front.Object().Destroy();
    Step();
  }
}

TEST_F(OcclusionTest, ALaterCamerasBackgroundHidesAnEarlierOnesPicture) {
  FullScreen(kRed);
  Camera& later = AddCamera();
  later.SetDepth(1);
  later.SetBackground(kBlue);
  later.Object().SetLocalPosition(Vec2(100, 0));
  EXPECT_THAT(At({}), IsAbout(kBlue));
  EXPECT_EQ(Screen::LastStatistics().overdraw, 0);
}

// A sprite's opacity grid tells which tiles of its picture are clear or opaque. With it, the renderer leaves out what
// nobody sees. This test draws real pictures with and without their grids, some turned or mirrored.
TEST_F(OcclusionTest, LeavingOutClearAndHiddenTilesChangesNoPixel) {
  std::vector<SpriteView*> views;
  for (const char* const part : {"base", "walls-a", "floor-a", "second-a", "main-a", "clutter-old"}) {
    SpriteView& view = GameObject::Create(part).Add<SpriteView>();
    view.SetSprite(Concat("room/parlour/room/", part));
    view.SetFlipX(views.size() % 2 == 1);
    view.Object().SetLocalAngles({0, 0, 25 * float(views.size() % 3)});
    views.push_back(&view);
  }
  const Picture sparing = Screen::Capture();
  const float overdraw = Screen::LastStatistics().overdraw;
  for (SpriteView* const view : views) {
    Sprite plain = *view->GetSprite();
    plain.opacityGrid = nullptr;
    view->SetSprite(std::make_shared<Sprite>(plain));
  }
  const Picture whole = Screen::Capture();
  EXPECT_LT(overdraw, 0.8f * Screen::LastStatistics().overdraw);
  // Where tiles cut a slanted edge into pieces, single pixels may differ.
  int differing = 0;
  for (size_t i = 0; i < whole.Pixels().size(); ++i) {
    const Pixel a = sparing.Pixels()[i];
    const Pixel b = whole.Pixels()[i];
    differing += std::max({std::abs(a.r - b.r), std::abs(a.g - b.g), std::abs(a.b - b.b)}) > 4 ? 1 : 0;
  }
  EXPECT_LE(differing, 4);
}

// A picture with borders is drawn in nine parts. While it turns, the background must not shine through between them.
TEST_F(OcclusionTest, ATurnedCardHasNoGapsBetweenItsParts) {
  Sprite card = *white;
  card.borders = {1, 1, 1, 1};
  card.pixelsPerUnit = 0.4f;
  SpriteView& view = Square("card");
  view.SetSprite(std::make_shared<Sprite>(card));
  view.SetSize(Vec2(14, 8));
  int gaps = 0;
  for (int turn = 1; turn <= 60; ++turn) {
    view.Object().SetLocalAngle(0.05f * float(turn));
    const Picture picture = Screen::Capture();
    for (int y = 20; y < 80; ++y) {
      for (int x = 40; x < 160; ++x) gaps += picture.At(x, y) != Pixel::Of(Color::White()) ? 1 : 0;
    }
  }
  EXPECT_EQ(gaps, 0);
}

TEST_F(OcclusionTest, SmallSquaresHideTogetherButNotInTheirGaps) {
  FullScreen(kRed);
  for (int row = -5; row < 5; ++row) {
    for (int column = -10; column < 10; ++column) {
      if (row == 0 && column == 0) continue;
      SpriteView& square = FullScreen(kBlue);
      square.SetSize(Vec2(1, 1));
      square.Object().SetLocalPosition(Vec2(float(column) + 0.5f, float(row) + 0.5f));
    }
  }
  const Picture picture = Screen::Capture();
  EXPECT_EQ(std::ranges::count(picture.Pixels(), Pixel::Of(kRed)), 100);
  EXPECT_LT(Screen::LastStatistics().overdraw, 1.01f);
}

TEST_F(OcclusionTest, UnusedTexturePageIsUnloadedAndComesBack) {
  SpriteView& view = Square("view");
  view.SetSprite("room/parlour/room/main-a");
  const Color shown = At({});
  const size_t withPage = Screen::LastStatistics().textureBytes;
  view.Object().SetActive(false);
  Step(10 * 60);
  EXPECT_EQ(Drawn().textureBytes, withPage);
  Step(25 * 60);
  EXPECT_LT(Drawn().textureBytes, withPage / 2);

  view.Object().SetActive(true);
  EXPECT_THAT(At({}), IsAbout(shown));
  EXPECT_EQ(Screen::LastStatistics().decodedPages, 1);
}

TEST_F(OcclusionTest, WhatWaitsBehindAnOpaqueScreenHasItsPagesReady) {
  Square("view").SetSprite("room/parlour/room/main-a");
  SpriteView& curtain = FullScreen(kBlue);
  EXPECT_EQ(Drawn().drawables, 1);
  curtain.Object().SetActive(false);
  EXPECT_EQ(Drawn().decodedPages, 0);
}

}  // namespace
