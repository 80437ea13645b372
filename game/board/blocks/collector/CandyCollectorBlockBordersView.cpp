/*
 * Draws a collector's edge in two independent ways. Set and Animate size and shrink the single
 * stretched frame. SetBorders stores the covered squares and updates a tile at each of them and at
 * their neighbours, and each tile asks back through HasPosition which sprite it needs. The tiles
 * stay in `borders`, one for each square, until ClearBorders destroys them.
 */
#include "game/board/blocks/collector/CandyCollectorBlockBordersView.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(CandyCollectorBlockBordersView);
REGISTER(CandyCollectorBorderView);

namespace {

constexpr float kFrameMargin = 0.1f;
constexpr float kShrinkSecondsPerSquare = 0.2f;
constexpr float kFadeDelay = 0.1f;
constexpr float kFadeSeconds = 0.15f;

// A tile of the outline lies where four squares meet. Each of these squares stands for a bit: 1, 2, 4 and 8. The bits
// of those that the collector covers are the tile's index in `kPieces`. Example: if it covers only the first two, the
// index is 3, "sideRight".
constexpr SquarePos kAround[] = {SquarePos::Self, SquarePos::Up, SquarePos::Right, SquarePos::TopRight};
// The order here depends on the order of `kAround`, so the two must change together. Another
// example: the tile's own square and the one to its right give 1 + 4 = 5, "sideTop", as both lie
// below the corner.
constexpr const char* kPieces[] = {"",
                                   "cornerBottomLeft",
                                   "cornerTopLeft",
                                   "sideRight",
                                   "cornerBottomRight",
                                   "sideTop",
                                   "cornerDoubleTL2BR",
                                   "innerCornerTopRight",
                                   "cornerTopRight",
                                   "cornerDoubleBL2TR",
                                   "sideBottom",
                                   "innerCornerBottomRight",
                                   "sideLeft",
                                   "innerCornerTopLeft",
                                   "innerCornerBottomLeft",
                                   "inside"};

}  // namespace

void CandyCollectorBlockBordersView::Describe(Description<CandyCollectorBlockBordersView>& type) {
  using Self = CandyCollectorBlockBordersView;
  type.Field("borderTemplate", &Self::borderTemplate)
      .Field("borderRoot", &Self::borderRoot)
      .Field("baseRenderer", &Self::baseRenderer)
      .Call("Animate", &Self::Animate)
      .Call("FadeBorders", &Self::FadeBorders)
      .Call("ClearBorders", &Self::ClearBorders);
}

void CandyCollectorBlockBordersView::Set(int width, int height) {
  baseRenderer->SetSize(Vec2{float(width) + kFrameMargin, float(height) + kFrameMargin});
}

void CandyCollectorBlockBordersView::Animate() {
  const Vec2 full = baseRenderer->Size();
  // The time grows with the height, so tall and low frames shrink at the same speed: a height of
  // 2.1 takes 0.42 seconds. `full` is captured by value because the tween outlives this call.
  Tween::Value(this, full.y, 0.0f, full.y * kShrinkSecondsPerSquare, [this, full](float height) {
    baseRenderer->SetSize(Vec2{full.x, height});
    // Moves the centre down by half of the lost height, which keeps the lower edge still. From 2.1
    // to 1.1 the centre goes to -0.5, and the edge stays at -1.05.
    baseRenderer->Object().SetLocalPosition({0, (height - full.y) * 0.5f, 0});
  });
}

void CandyCollectorBlockBordersView::SetBorders(std::vector<SquarePos> squares) {
  // The squares must be stored first, because the tiles look them up while they are updated below.
  positions = std::move(squares);
  for (const SquarePos square : positions) {
    UpdateBordersAt(square);
    // A tile lies on the top right corner of its square, so the other three corners belong to
    // tiles of neighbours. Squares next to each other share neighbours, whose tiles are then
    // updated again but not spawned twice.
    for (const SquarePos step : SquarePos::EightNeighbours) UpdateBordersAt(square + step);
  }
}

void CandyCollectorBlockBordersView::UpdateBordersAt(SquarePos square) {
  if (!borderTemplate) return;
  // This is a reference into the map, so the new tile below is stored by the assignment. For a new
  // square the entry starts empty.
  Ref<CandyCollectorBorderView>& tile = borders[square];
  if (!tile) {
    tile = borderTemplate->Spawn<CandyCollectorBorderView>(borderRoot.Get());
    tile->Object().SetPosition(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square) + Vec2{0.5f, 0.5f});
    tile->SetBordersView(this);
    tile->SetPos(square);
  }
  tile->SetBorder();
}

bool CandyCollectorBlockBordersView::HasPosition(SquarePos square) const {
  return std::ranges::find(positions, square) != positions.end();
}

void CandyCollectorBlockBordersView::FadeBorders() {
  // The tiles are invisible after 0.25 seconds but stay in `borders` until ClearBorders.
  for (const auto& [square, tile] : borders) Tween::Fade(tile->SpriteRef, 0, kFadeSeconds).SetDelay(kFadeDelay);
}

void CandyCollectorBlockBordersView::ClearBorders() {
  for (const auto& [square, tile] : borders) {
    if (tile) tile->Object().Destroy();
  }
  borders.clear();
}

void CandyCollectorBorderView::Describe(Description<CandyCollectorBorderView>& type) {
  type.Field("sprites", &CandyCollectorBorderView::sprites).Field("SpriteRef", &CandyCollectorBorderView::SpriteRef);
}

void CandyCollectorBorderView::SetBorder() {
  size_t covered = 0;
  // Sets bit i if the collector covers the i-th square around the corner. If it covers only the
  // first, second and fourth, the index is 1 + 2 + 8 = 11.
  for (size_t i = 0; i < std::size(kAround); ++i) covered |= size_t(bordersView->HasPosition(pos + kAround[i])) << i;
  const auto piece = sprites.find(kPieces[covered]);
  // A name without a sprite empties the tile, so it can't keep the picture of an earlier shape.
  SpriteRef->SetSprite(piece == sprites.end() ? SpritePtr() : piece->second);
}
