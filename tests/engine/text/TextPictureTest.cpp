#include "engine/draw/Screen.h"
#include "engine/draw/text/GlyphAtlas.h"
#include "engine/ui/Image.h"
#include "tests/engine/text/TextFixture.h"

namespace {

class TextPictureTest : public TextFixture {
 protected:
  // Shows the text in red letters with a green outline and a blue shadow, on black.
  Text& Lettering(std::string_view text) {
    Make<Image>(R"({ "color": "#000000" })", {1920, 1080});
    return Label(text, {1000, 500}, R"({ "size": 200, "fit": false, "color": "#ff0000",
        "outline": ["#00ff00", 20], "shadow": ["#0000ff", 0, -14] })");
  }

  // Returns the box around all pixels in which this color channel is strong, in pixels from the upper left.
  static Box Around(const Picture& picture, uint8_t Pixel::* channel) {
    Box box{{1e6f, 1e6f}, {}};
    for (int y = 300; y < 800; ++y) {
      for (int x = 600; x < 1300; ++x) {
        if (picture.At(x, y).*channel > 127) box = box.Including(Vec2(float(x), float(y)));
      }
    }
    return box;
  }
};

TEST_F(TextPictureTest, OutlineAndShadowHaveTheirWidthsAtEveryScale) {
  Text& text = Lettering("H");
  for (const float scale : {1.0f, 0.5f, 1.5f}) {
    text.Object().SetLocalScale(scale);
    const Picture picture = Screen::Capture();
    const Box face = Around(picture, &Pixel::r);
    const Box outline = Around(picture, &Pixel::g);
    EXPECT_NEAR(face.max.y, 540 + 72 * scale, 3);
    EXPECT_NEAR(face.min.x - outline.min.x, 20 * scale, 1);
    EXPECT_NEAR(outline.max.y - face.max.y, 20 * scale, 1);
    EXPECT_NEAR(Around(picture, &Pixel::b).max.y - outline.max.y, 14 * scale, 1);
  }
}

TEST_F(TextPictureTest, TypingOutAndGlyphEffectsLeaveTheOtherLettersInPlace) {
  Text& text = Lettering("H<b>H</b>H");
  const Box whole = Around(Screen::Capture(), &Pixel::r);
  text.SetVisible(1);
  const Box first = Around(Screen::Capture(), &Pixel::r);
  EXPECT_EQ(first.min.x, whole.min.x);
  EXPECT_LT(first.Width(), whole.Width() / 3);

  text.SetVisible(Text::kAll);
  text.SetGlyphEffect([](GlyphPose& pose) {
    pose.alpha = pose.index == 0 ? 1 : 0;
    pose.offset.y = 50;
  });
  const Box lifted = Around(Screen::Capture(), &Pixel::r);
  EXPECT_NEAR(lifted.max.x, first.max.x, 1);
  EXPECT_NEAR(lifted.min.y, first.min.y - 50, 1);
}

TEST_F(TextPictureTest, EmojiKeepTheirColoursAndFadeWithTheText) {
  Text& text = Lettering("🟡");
  const auto middle = [] { return Screen::Capture().At(960, 540); };
  const Pixel bright = middle();
  EXPECT_TRUE(bright.r > 200 && bright.g > 130 && bright.b < 120);
  text.SetGlyphEffect([](GlyphPose& pose) { pose.alpha = 0.5f; });
  EXPECT_NEAR(middle().r, bright.r * 0.5, 12);
}

TEST_F(TextPictureTest, MakesNoGlyphsWithoutAPictureAndFewWhileItGrows) {
  Text& text = Lettering("H");
  Step(5);
  EXPECT_FALSE(text.IsCut());
  EXPECT_EQ(GlyphAtlas::Made(), 0);
  for (int frame = 0; frame < 12; ++frame) {
    text.Object().SetLocalScale(0.7f + 0.025f * float(frame));
    Step();
    Screen::Capture();
  }
  EXPECT_LE(GlyphAtlas::Made(), 9);
}

}  // namespace
