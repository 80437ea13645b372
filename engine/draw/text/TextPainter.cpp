#include "engine/draw/text/TextPainter.h"

#include "engine/draw/Painter.h"
#include "engine/draw/text/Font.h"
#include "engine/draw/text/GlyphAtlas.h"
#include "engine/draw/text/TextLayout.h"
#include "engine/objects/PerApp.h"
#include "engine/time/Clock.h"

namespace {

constexpr float kSlant = 0.2f;
constexpr float kCapHeight = 0.7f;
constexpr float kRuleThickness = 0.07f;
constexpr float kUnderlineHeight = -0.13f;
constexpr float kStrikeHeight = 0.3f;
constexpr float kPictureInset = 0.04f;
// These two are in pixels. A smaller movement than the first doesn't count. Text that is smaller than the second can't
// be read and isn't drawn.
constexpr float kStill = 0.01f;
constexpr float kSmallestEm = 1;
// While a text grows or shrinks, its glyphs are stretched. New ones are made only if the text's size leaves this range,
// given as shares of the size of its glyphs.
constexpr float kMinBorrowed = 0.7f;
constexpr float kMaxBorrowed = 1.04f;

// The last two frames in which any text was drawn. If the second doesn't directly follow the first, this is a single
// picture, such as a screenshot. Nobody sees a text move there, so all texts are drawn as sharply as those that stand
// still.
struct RecentFrames {
  int64_t frame = -2;
  int64_t frameBefore = -2;
};
PerApp<RecentFrames> recentFrames;

bool IsFilming() {
  if (recentFrames->frame != Clock::Frame()) *recentFrames = {Clock::Frame(), recentFrames->frame};
  return recentFrames->frameBefore == Clock::Frame() - 1;
}

// Rounds the size of a changing text up, so that many such texts can share their glyphs. There are two steps until the
// size doubles.
float BorrowedSize(float em) { return std::exp2(std::ceil(2 * std::log2(em / kMaxBorrowed)) / 2); }

// Returns how many pictures a glyph has for different positions between two pixels. Small letters need several, or
// their spacing would look uneven.
float PhasesFor(float em) { return em < 36 ? 3 : em < 72 ? 2 : 1; }

// Where the text is on the screen, at which size its glyphs are made, and whether they are placed on whole pixels.
struct Grid {
  Vec2 origin;
  Vec2 pixelsPerUnit;
  float glyphEm;
  bool snaps;
};

// The face, outline or shadow of all letters. Lengths are in em.
struct Layer {
  // Not set for the face, where each letter can have its own colour.
  std::optional<Color> color;
  float growth = 0;
  float blur = 0;
  Vec2 offset;
  Vec2 repeat;
  bool hollow = false;
};

class Lettering {
 public:
  Lettering(Painter& painter, const TextPainter::Job& job, const Grid& grid)
      : painter(painter), job(job), text(job.layout.Text()), grid(grid) {}

  void Draw() {
    const TextStyle& style = job.style;
    const bool hasShadow = style.shadow != Vec2() || style.shadowBlur > 0;
    const bool inOnePiece = style.outline > 0 && !style.shadowColor && style.shadowBlur == 0;
    if (hasShadow && !inOnePiece) {
      DrawLayer({style.shadowColor.value_or(style.outlineColor), style.outline, style.shadowBlur, style.shadow});
    }
    if (style.outline > 0)
      DrawLayer({style.outlineColor, style.outline, 0, {}, inOnePiece ? style.shadow : Vec2(), true});
    DrawLayer({});
    if (text.markup.marks.size() == 1) return;
    for (int i = 0; i < job.count; ++i) DrawExtras(i);
  }

 private:
  const GlyphPose* PoseOf(int letter) const { return job.poses.empty() ? nullptr : &job.poses[letter]; }
  float AlphaOf(int letter) const { return PoseOf(letter) ? Clamp01(PoseOf(letter)->alpha) : 1; }

  Vec2 Posed(int letter, Vec2 point) const {
    const GlyphPose* const pose = PoseOf(letter);
    if (!pose) return point;
    const Vec2 arm = (point - pose->center) * pose->scale;
    const Vec2 turn = Vec2::OfAngle(pose->angle);
    return pose->center + pose->offset + turn * arm.x + Vec2(-turn.y, turn.x) * arm.y;
  }

  // `height` is how far the point lies above the baseline, in em. It matters for a gradient.
  Color ColorOf(int letter, const Layer& layer, float height) const {
    const Color fade = Color().WithAlpha(AlphaOf(letter));
    if (layer.color) return *layer.color * fade;
    const std::optional<Color>& own = text.markup.MarksAt(letter).color;
    Color face = own.value_or(job.face);
    if (job.style.gradient && !own) face = Lerp(*job.style.gradient, face, Clamp01(height / kCapHeight));
    return PoseOf(letter) ? face * PoseOf(letter)->tint * fade : face;
  }

  void DrawLayer(const Layer& layer) {
    for (int i = 0; i < job.count; ++i) {
      if (text.letters[i].space || AlphaOf(i) == 0) continue;
      for (const ShapedText::Glyph& glyph : text.GlyphsOf(i)) DrawGlyph(i, glyph, layer);
    }
  }

  // Moves the origin to a corner of a pixel. Returns how far that is to the left, as a share of a pixel. The glyph's
  // picture must make up for it.
  float Snap(Vec2& origin, float em) const {
    const Vec2 pixel = grid.origin + origin * grid.pixelsPerUnit;
    const float x = std::round(pixel.x * PhasesFor(em));
    const float wholeX = std::floor(x / PhasesFor(em));
    origin = {(wholeX - grid.origin.x) / grid.pixelsPerUnit.x,
              (std::round(pixel.y) - grid.origin.y) / grid.pixelsPerUnit.y};
    return (x - wholeX * PhasesFor(em)) / PhasesFor(em);
  }

  void DrawGlyph(int letter, const ShapedText::Glyph& glyph, const Layer& layer) {
    const bool isColored = glyph.font->IsColored();
    // Emoji have no outline and no shadow.
    if (isColored && layer.color) return;
    const Marks& marks = text.markup.MarksAt(letter);
    const float size = job.layout.Size() * marks.scale;
    const float wanted = std::max(kSmallestEm, std::round(grid.glyphEm * marks.scale * 2) / 2);
    const float em = std::min(wanted, GlyphAtlas::kLargestSize);
    const bool snaps = grid.snaps && em == wanted;
    Vec2 origin = job.layout.Places()[letter].origin + glyph.offset * job.layout.Size() + layer.offset * size;
    const float phase = snaps ? Snap(origin, em) : 0;
    const float growth = isColored ? 0 : layer.growth + (marks.bold ? ShapedText::kBoldGrowth : 0);
    const Vec2 repeat(std::round(layer.repeat.x * em), std::round(layer.repeat.y * em));
    const GlyphAtlas::Entry& entry =
        GlyphAtlas::Find({glyph.font, glyph.id, em, phase, growth * em, layer.blur * em, repeat, layer.hollow});
    if (!entry.texture) return;

    const float unitsPerPixel = snaps ? 1 / grid.pixelsPerUnit.x : size / em;
    const float slant = marks.italic ? kSlant : 0;
    const auto corner = [&](float x, float y, float u, float v) {
      const Vec2 point = origin + Vec2(x + slant * (y - em * kCapHeight / 2), y) * unitsPerPixel;
      const Color color = ColorOf(letter, layer, y / em);
      return Vertex{Posed(letter, point), {u, v}, isColored ? Color().WithAlpha(color.a) : color};
    };
    const auto& [texture, box, uv] = entry;
    painter.DrawQuad(
        texture, {corner(box.min.x, box.min.y, uv.min.x, uv.max.y), corner(box.max.x, box.min.y, uv.max.x, uv.max.y),
                  corner(box.max.x, box.max.y, uv.max.x, uv.min.y), corner(box.min.x, box.max.y, uv.min.x, uv.min.y)});
  }

  std::array<Vec2, 4> Corners(int letter, const Box& box) const {
    return {Posed(letter, box.min), Posed(letter, {box.max.x, box.min.y}), Posed(letter, box.max),
            Posed(letter, {box.min.x, box.max.y})};
  }

  void DrawExtras(int letter) {
    const Marks& marks = text.markup.MarksAt(letter);
    const TextLayout::Place& place = job.layout.Places()[letter];
    const float size = job.layout.Size() * marks.scale;
    const Vec2 middle = place.origin + Vec2(place.advance / 2, 0);
    if (!marks.picture.empty()) return DrawPicture(letter, middle + Vec2(0, TextLayout::kBaseline * size), size);
    if (!job.layout.Lines()[place.line].box.Contains(middle)) return;
    if (marks.underlined) DrawRule(letter, middle + Vec2(0, kUnderlineHeight * size), size);
    if (marks.struck) DrawRule(letter, middle + Vec2(0, kStrikeHeight * size), size);
  }

  void DrawPicture(int letter, Vec2 center, float size) {
    const Sprite& sprite = *job.pictures[text.markup.marksIndex[letter]];
    const float side = (ShapedText::kPictureSide - 2 * kPictureInset) * size;
    const Vec2 extent = sprite.size * (side / std::max({sprite.size.x, sprite.size.y, 1.0f}));
    painter.DrawSprite(sprite, Corners(letter, Box::Around(center, extent)), Color().WithAlpha(AlphaOf(letter)));
  }

  void DrawRule(int letter, Vec2 center, float size) {
    const Vec2 extent(job.layout.Places()[letter].advance, kRuleThickness * size);
    const auto [a, b, c, d] = Corners(letter, Box::Around(center, extent));
    const Color color = ColorOf(letter, {}, 0);
    painter.DrawQuad(nullptr, {Vertex{a, {}, color}, Vertex{b, {}, color}, Vertex{c, {}, color}, Vertex{d, {}, color}});
  }

  Painter& painter;
  const TextPainter::Job& job;
  const ShapedText& text;
  Grid grid;
};

}  // namespace

void TextPainter::Draw(Painter& painter, const Job& job) {
  const float size = job.layout.Size();
  const auto toPixels = [&](Vec2 point) { return painter.PixelBox({point, point}).min; };
  const Vec2 origin = toPixels({});
  const Vec2 across = toPixels({size, 0}) - origin;
  const Vec2 up = toPixels({0, size}) - origin;
  const float em = std::max(across.Length(), up.Length());
  if (!(em >= kSmallestEm)) return;

  const bool filming = IsFilming();
  const bool seenBefore = lastFrame >= Clock::Frame() - 1;
  const bool keepsSize = !filming || (seenBefore && std::abs(em - lastEm) < kStill);
  const bool keepsPlace = !filming || (origin - lastOrigin).Length() < kStill;
  const bool upright = std::abs(across.x - em) < kStill && std::abs(std::abs(up.y) - em) < kStill &&
                       std::abs(across.y) < kStill && std::abs(up.x) < kStill;
  if (keepsSize) {
    glyphEm = em;
  } else if (em < glyphEm * kMinBorrowed || em > glyphEm * kMaxBorrowed) {
    glyphEm = BorrowedSize(em);
  }
  lastFrame = Clock::Frame();
  lastOrigin = origin;
  lastEm = em;

  const bool snaps = keepsSize && keepsPlace && upright && job.poses.empty();
  Lettering(painter, job, {origin, Vec2(across.x, up.y) / size, glyphEm, snaps}).Draw();
}
