/*
 * Draws one glyph as a small picture, either as bytes of coverage or in colours. For a plain font,
 * Of scales the font's outline in place to 64ths of a pixel, moves it to the corner of the picture
 * and lets FreeType fill it. Grow then adds a border by distance from the contours, and Repeat and
 * Hollow work on its result, in this order. These steps rely on the empty margin that EmptyAround
 * leaves around the ink.
 */
#include "engine/draw/text/GlyphPicture.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/draw/text/Font.h"

namespace {

// FreeType measures outlines in 64ths of a pixel.
constexpr float kSubpixels = 64;
// Curves are replaced by short straight lines. These are at most this many pixels away from the curve.
constexpr float kFlatness = 0.06f;
constexpr uint8_t kCovered = 255;

// The contours of a glyph as short straight lines, in pixels.
class Edges {
 public:
  struct Edge {
    Vec2 from;
    Vec2 to;
  };

  explicit Edges(FT_Outline& outline) {
    using Point = const FT_Vector*;
    // FreeType stops at a callback that doesn't return 0. It closes each contour with a line to
    // its start, so the edges have no gap.
    const FT_Outline_Funcs steps{
        [](Point to, void* self) { return Self(self).pen = Pixels(to), 0; },
        [](Point to, void* self) { return Self(self).LineTo(Pixels(to)), 0; },
        [](Point by, Point to, void* self) {
          Edges& edges = Self(self);
          // A curve with one control point equals a curve with two, each 2/3 of the way from an
          // end to that point.
          edges.CurveTo(Lerp(edges.pen, Pixels(by), 2 / 3.0f), Lerp(Pixels(to), Pixels(by), 2 / 3.0f), Pixels(to));
          return 0;
        },
        [](Point a, Point b, Point to, void* self) { return Self(self).CurveTo(Pixels(a), Pixels(b), Pixels(to)), 0; }};
    FT_Outline_Decompose(&outline, &steps, this);
  }

  std::vector<Edge> all;

 private:
  static Edges& Self(void* self) { return *static_cast<Edges*>(self); }
  static Vec2 Pixels(const FT_Vector* point) { return Vec2(float(point->x), float(point->y)) / kSubpixels; }

  void LineTo(Vec2 to) {
    // MeasureAround divides by the squared length, so an edge of length 0 must not get in.
    if (to != pen) all.push_back({pen, to});
    pen = to;
  }

  void CurveTo(Vec2 first, Vec2 second, Vec2 to) {
    const Vec2 from = pen;
    // With n pieces, the lines are at most 0.75 * bend / (n * n) away from the curve. A bend of 1
    // pixel gives 0.75 / 0.06 = 12.5, whose root is 3.5, so 4 pieces are made. A straight curve
    // has bend 0 and stays one piece.
    const float bend = std::max((from + second - first * 2).Length(), (first + to - second * 2).Length());
    const int pieces = 1 + int(std::sqrt(0.75f * bend / kFlatness));
    for (int i = 1; i <= pieces; ++i) {
      const float t = float(i) / float(pieces);
      const float s = 1 - t;
      LineTo(from * (s * s * s) + first * (3 * s * s * t) + second * (3 * s * t * t) + to * (t * t * t));
    }
  }

  Vec2 pen;
};

// The outline must already be moved so that the lower left corner of the picture is at 0, 0. The
// positive pitch makes FreeType put the top row first.
void Fill(GlyphPicture& picture, FT_Outline& outline) {
  FT_Bitmap target{};
  target.rows = picture.height;
  target.width = picture.width;
  target.pitch = picture.width;
  target.buffer = picture.coverage.data();
  target.num_grays = kCovered + 1;
  target.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(Font::Library(), &outline, &target);
}

// `squares` has the squared distance from each pixel to the nearest edge so far. Lowers it for the pixels that are
// closer to this edge.
void MeasureAround(const Edges::Edge& edge, float reach, const GlyphPicture& picture, float* squares) {
  const float alongX = edge.to.x - edge.from.x;
  const float alongY = edge.to.y - edge.from.y;
  const float inverse = 1 / (alongX * alongX + alongY * alongY);
  const int left = std::max(0, int(std::min(edge.from.x, edge.to.x) - reach));
  const int right = std::min(picture.width - 1, int(std::max(edge.from.x, edge.to.x) + reach));
  const int bottom = std::max(0, int(std::min(edge.from.y, edge.to.y) - reach));
  const int top = std::min(picture.height - 1, int(std::max(edge.from.y, edge.to.y) + reach));
  for (int y = bottom; y <= top; ++y) {
    float* const row = squares + (picture.height - 1 - y) * picture.width;
    for (int x = left; x <= right; ++x) {
      float awayX = float(x) + 0.5f - edge.from.x;
      float awayY = float(y) + 0.5f - edge.from.y;
      const float share = (awayX * alongX + awayY * alongY) * inverse;
      // Keeps the nearest point between the two ends. Otherwise the distance would be that to the
      // endless line through the edge.
      const float nearest = share < 0 ? 0 : share > 1 ? 1 : share;
      awayX -= alongX * nearest;
      awayY -= alongY * nearest;
      const float square = awayX * awayX + awayY * awayY;
      if (square < row[x]) row[x] = square;
    }
  }
}

// Makes the letter thicker: covers every pixel that is at most `growth` away from its contours. Because this goes by
// distance, all corners are round. It also works in narrow gaps and where contours overlap, which a line drawn along
// the contours would not.
void Grow(GlyphPicture& picture, FT_Outline& outline, const GlyphShape& shape) {
  const float ramp = 1 + 2 * shape.blur;
  // Coverage falls from full at `growth` - 0.5 to none at `reach`. With growth 2 and no blur,
  // pixels are full up to 1.5 away, half covered at 2 and untouched from 2.5. A blur of 1 makes
  // the ramp 3 wide, so it ends at 4.5.
  const float reach = shape.growth + shape.blur + ramp / 2;
  std::vector<float> squares(picture.coverage.size(), reach * reach);
  for (const Edges::Edge& edge : Edges(outline).all) MeasureAround(edge, reach, picture, squares.data());
  for (size_t i = 0; i < squares.size(); ++i) {
    if (squares[i] >= reach * reach) continue;
    float share = Clamp01((reach - std::sqrt(squares[i])) / ramp);
    if (shape.blur > 0) share *= share;
    // The maximum keeps the inside of the letter, which is filled but can be far from any edge.
    picture.coverage[i] = std::max(picture.coverage[i], uint8_t(share * kCovered + 0.5f));
  }
}

// Lays a moved copy over the picture and keeps the larger coverage. The move is one shift in the
// array: at width 40, (2, -3) becomes 2 + 3 * 40 = 122. Covered pixels don't wrap into another
// row, because EmptyAround made room for the copy. Reading from `once` prevents pixels that have
// already moved from moving again.
void Repeat(GlyphPicture& picture, Vec2 moved) {
  const std::vector<uint8_t> once = picture.coverage;
  const int count = int(once.size());
  const int shift = int(moved.x) - int(moved.y) * picture.width;
  const uint8_t* const from = once.data();
  uint8_t* const to = picture.coverage.data();
  for (int i = std::max(0, shift); i < std::min(count, count + shift); ++i) {
    if (from[i - shift] > to[i]) to[i] = from[i - shift];
  }
}

// Cuts the letter out of its outline. The hole is one pixel smaller than the letter on each side, so that no gap shows
// between the two.
void Hollow(GlyphPicture& picture, const std::vector<uint8_t>& letter) {
  const int width = picture.width;
  for (int i = width + 1; i + width + 1 < int(letter.size()); ++i) {
    const uint8_t* const at = &letter[i];
    // The result is 255 only if all nine pixels are 255. At the ends of a row some neighbours are
    // from another row, but the outermost pixels of `letter` are empty, so nothing is cut there.
    const int around = at[-width - 1] & at[-width + 1] & at[width - 1] & at[width + 1];
    if ((around & at[-width] & at[-1] & at[0] & at[1] & at[width]) == kCovered) picture.coverage[i] = 0;
  }
}

void Move(FT_Outline& outline, Vec2 pixels) {
  FT_Outline_Translate(&outline, std::lround(pixels.x * kSubpixels), std::lround(pixels.y * kSubpixels));
}

GlyphPicture EmptyAround(const FT_Outline& outline, const GlyphShape& shape) {
  FT_BBox ink;
  FT_Outline_Get_CBox(&outline, &ink);
  // Half a pixel more than `reach` in Grow, so the centres of the outermost pixels are at least
  // `reach` away from the ink and stay empty.
  const float margin = shape.growth + 2 * shape.blur + 1;
  const auto below = [&](FT_Pos edge, float moved) {
    return int(std::floor(float(edge) / kSubpixels + std::min(moved, 0.0f) - margin));
  };
  GlyphPicture picture{below(ink.xMin, shape.repeat.x), below(ink.yMin, shape.repeat.y)};
  // Turning the signs around makes `below` round up for the far sides. Ink from 1.5 to 10 pixels
  // with margin 1 and a repeat of 3 gives left 0 and width 14.
  picture.width = -below(-ink.xMax, -shape.repeat.x) - picture.left;
  picture.height = -below(-ink.yMax, -shape.repeat.y) - picture.bottom;
  picture.coverage.resize(size_t(picture.width) * picture.height);
  return picture;
}

// Uses only the font, id and size of the shape. An empty border of one pixel is added on each
// side, so a drawing 30 pixels wide gives a width of 32.
GlyphPicture InColors(const GlyphShape& shape) {
  const Font::Drawing drawing = shape.font->DrawingOf(shape.id);
  if (drawing.picture.IsEmpty()) return {};
  const Vec2 size = drawing.box.Size() * shape.size;
  const int width = std::max(1, int(std::lround(size.x)));
  const int height = std::max(1, int(std::lround(size.y)));
  GlyphPicture picture{int(std::lround(drawing.box.min.x * shape.size)) - 1,
                       int(std::lround(drawing.box.min.y * shape.size)) - 1, width + 2, height + 2};
  picture.colors = Picture(picture.width, picture.height);
  picture.colors.Paste(drawing.picture.Resized(width, height), 1, 1);
  return picture;
}

}  // namespace

GlyphPicture GlyphPicture::Of(const GlyphShape& shape) {
  if (shape.font->IsColored()) return InColors(shape);
  FT_Outline* const outline = shape.font->Outline(shape.id);
  if (!outline || outline->n_points == 0) return {};
  // The matrix has 16 fractional bits. At size 32 and 1000 units per em, one unit is 2.048 64ths
  // of a pixel, which is stored as 134218.
  const FT_Fixed scale = std::lround(shape.size * shape.font->Unit() * kSubpixels * 0x10000);
  const FT_Matrix toPixels{scale, 0, 0, scale};
  FT_Outline_Transform(outline, &toPixels);
  Move(*outline, {shape.phase, 0});

  GlyphPicture picture = EmptyAround(*outline, shape);
  Move(*outline, {float(-picture.left), float(-picture.bottom)});
  Fill(picture, *outline);
  // From here on, `repeat` and `hollow` count only together with growth or blur.
  if (shape.growth == 0 && shape.blur == 0) return picture;

  const std::vector<uint8_t> letter = picture.coverage;
  Grow(picture, *outline, shape);
  if (shape.repeat != Vec2()) Repeat(picture, shape.repeat);
  if (shape.hollow) Hollow(picture, letter);
  return picture;
}
