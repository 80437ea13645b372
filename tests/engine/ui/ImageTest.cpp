#include "engine/draw/Screen.h"
#include "engine/ui/Image.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using ImageTest = UiTest;

// Returns a picture whose left half is red and whose right half is blue. It is twice as wide as high.
SpritePtr RedAndBlue() {
  Picture picture(64, 32, Color::Rgb(0xff0000));
  for (int y = 0; y < 32; ++y) {
    for (int x = 32; x < 64; ++x) picture.At(x, y) = Pixel::Of(Color::Rgb(0x0000ff));
  }
  return Sprite::Of(std::move(picture));
}

// Returns the colors at 4 x 4 points of a widget of 400 x 400, for example "rrbb rrbb .... ....". Each word is a row,
// from the top: r for red, b for blue, a dot for neither.
std::string Spots(const Picture& picture) {
  std::string spots;
  for (int y = 0; y < 4; ++y) {
    for (int x = 0; x < 4; ++x) {
      const Color color = picture.At(815 + x * 100, 390 + y * 100).ToColor();
      spots += color.r > 0.5f ? 'r' : color.b > 0.5f ? 'b' : '.';
    }
    if (y < 3) spots += ' ';
  }
  return spots;
}

TEST_F(ImageTest, ModesAndFillsCoverWhatTheyShould) {
  const std::pair<std::string_view, std::string_view> cases[] = {
      {"", "rrbb rrbb rrbb rrbb"},
      {R"("mode": "keep aspect", "align": "top")", "rrbb rrbb .... ...."},
      {R"("mode": "cover", "align": "right")", "bbbb bbbb bbbb bbbb"},
      {R"("mode": "tiled", "corners": 3.125)", "rbrb rbrb rbrb rbrb"},
      {R"("offset": [0.25, 0])", "brrb brrb brrb brrb"},
      {R"("fill": 0.75)", "rrb. rrb. rrb. rrb."},
      {R"("fill": 0.75, "fillFrom": "right", "mode": "tiled", "corners": 3.125)", ".brb .brb .brb .brb"},
      {R"("fill": 0.25, "fillFrom": "top")", "rrbb .... .... ...."},
      {R"("fill": 0.75, "fillFrom": "clockwise")", "..bb ..bb rrbb rrbb"},
      {R"("fill": 0.25, "fillFrom": "counter clockwise", "fillAngle": 180)", ".... .... rr.. rr.."},
      {R"("fill": 0.999, "fillFrom": "clockwise", "fillAngle": 10)", "rrbb rrbb rrbb rrbb"},
  };
  for (const auto& [fields, expected] : cases) {
    GameObject& widget = Show(Concat(R"({"size": 400, "image": {)", fields, "}}"));
    widget.Get<Image>()->SetSprite(RedAndBlue());
    EXPECT_EQ(Spots(Screen::Capture()), expected) << fields;
    widget.Destroy();
  }
}

}  // namespace
