#include "engine/files/Picture.h"

#include <gtest/gtest.h>

namespace {

using namespace std::string_literals;

// A QOI picture of 6 x 1 pixels. Each pixel uses another operation of the format: RGBA, run, difference, luma, RGB,
// index.
const std::string kQoi =
    "qoif\0\0\0\6\0\0\0\1\4\0"
    "\xff\x0a\x14\x1e\x80"
    "\xc0"
    "\x79"
    "\xa5\x97"
    "\xfe\1\2\3"
    "\x14"
    "\0\0\0\0\0\0\0\1"s;

TEST(Picture, DecodesEveryOperationOfQoi) {
  const std::optional<Picture> picture = Picture::Decode(kQoi);
  ASSERT_TRUE(picture);
  const Pixel kExpected[] = {{10, 20, 30, 128}, {10, 20, 30, 128}, {11, 20, 29, 128},
                             {17, 25, 33, 128}, {1, 2, 3, 128},    {10, 20, 30, 128}};
  EXPECT_TRUE(std::ranges::equal(picture->Pixels(), kExpected));
}

TEST(Picture, ComesBackFromPng) {
  Picture picture(5, 3, Color::Rgb(0x123456).WithAlpha(0.5f));
  picture.Paste(Picture(4, 4, Color::White()), 3, -2);
  const std::optional<Picture> decoded = Picture::Decode(picture.ToPng());
  ASSERT_TRUE(decoded);
  EXPECT_TRUE(std::ranges::equal(decoded->Pixels(), picture.Pixels()));
  EXPECT_EQ(decoded->At(4, 1), Pixel::Of(Color::White()));
  EXPECT_EQ(decoded->At(4, 2), decoded->At(0, 0));
}

TEST(Picture, RefusesWhatIsBrokenOrHuge) {
  for (size_t length = 0; length < kQoi.size(); ++length)
    EXPECT_FALSE(Picture::Decode(kQoi.substr(0, length))) << length;
  EXPECT_FALSE(Picture::Decode(std::string(kQoi).replace(4, 4, "\xff\xff\xff\xff")));
  EXPECT_FALSE(Picture::Decode(Picture(8, 8).ToPng().substr(0, 40)));
  EXPECT_FALSE(Picture::Decode(Picture(Picture::kLongestSide + 1, 1).ToPng()));
  EXPECT_FALSE(Picture::Decode("<html>not found</html>"));
}

}  // namespace
