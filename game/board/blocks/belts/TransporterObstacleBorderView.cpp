/*
 * Draws one square of a transporter belt as a straight or corner tile with an arrow on it. SetPos
 * comes first, since SetBorder looks up the belt segment at the stored position. SetBorder
 * compares the squares before and after the segment with a table of tiles, and Show applies the
 * match. Show also stores isCorner, which PlayArrowAnimation needs to pick its clip.
 */
#include "game/board/blocks/belts/TransporterObstacleBorderView.h"

#include <optional>

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/belts/TransporterObstacleManager.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(TransporterObstacleBorderView);

namespace {

// `previous` and `next` are steps from the tile's own square, and the turns are in degrees. A
// corner has the same tileTurn in both directions of travel; only arrowTurn differs. For example,
// up to right and right to up both turn the tile by 90, but the arrow by -90 and 0.
struct Tile {
  SquarePos previous;
  SquarePos next;
  bool isCorner;
  float tileTurn;
  float arrowTurn;
};

constexpr SquarePos kUp = SquarePos::Up, kDown = SquarePos::Down, kLeft = SquarePos::Left, kRight = SquarePos::Right;

// clang-format off
constexpr Tile kTiles[] = {
    {kLeft,  kRight, false, -90,  90},
    {kRight, kLeft,  false,  90,  90},
    {kDown,  kUp,    false,   0,  90},
    {kUp,    kDown,  false, 180,  90},
    {kUp,    kRight, true,   90, -90},
    {kUp,    kLeft,  true,  180,   0},
    {kLeft,  kUp,    true,  180, -90},
    {kLeft,  kDown,  true,  -90,   0},
    {kRight, kDown,  true,    0, -90},
    {kRight, kUp,    true,   90,   0},
    {kDown,  kRight, true,    0,   0},
    {kDown,  kLeft,  true,  -90, -90},
};
// clang-format on

constexpr float kDepth = 1;
constexpr Color kUnresolved{1, 0, 0, 1};

// An entrance uses the square it points to, whether or not `next` is set. Any other segment
// without a link gives no square.
std::optional<SquarePos> NextSquareOf(const TransporterObstacleModel& segment) {
  if (segment.isTransporterEnter) return segment.DirectionPosition();
  return segment.next ? std::optional(segment.next->position) : std::nullopt;
}

std::optional<SquarePos> PreviousSquareOf(const TransporterObstacleModel& segment) {
  if (segment.isTransporterOut) return segment.OppositePosition();
  return segment.previous ? std::optional(segment.previous->position) : std::nullopt;
}

}  // namespace

void TransporterObstacleBorderView::Describe(Description<TransporterObstacleBorderView>& type) {
  using Self = TransporterObstacleBorderView;
  type.Field("myArrowAnimator", &Self::myArrowAnimator)
      .Field("straightAnimaton", &Self::straightAnimaton)
      .Field("cornerAnimaton", &Self::cornerAnimaton)
      .Field("turnoffAnimation", &Self::turnoffAnimation)
      .Field("enableCumulativeLayerOrderBL2TR", &Self::enableCumulativeLayerOrderBL2TR)
      .Field("corner", &Self::corner)
      .Field("side", &Self::side)
      .Field("SpriteRef", &Self::SpriteRef)
      .Field("ArrowSpriteRef", &Self::ArrowSpriteRef);
}

void TransporterObstacleBorderView::SetPos(SquarePos position) {
  pos = position;
  const MyBoardManager& board = *MyBoardManager::Instance;
  const Vec2 point = board.SquarePositionToRealGlobalPosition(pos);
  Object().SetPosition({point.x, point.y, kDepth});
  // The flag decides which rows are drawn on top. On a 9 by 9 board, column 2 in row 3 gets 2 + 9
  // * 3 = 29 with it and 2 + 9 * 6 = 56 without.
  const int row = enableCumulativeLayerOrderBL2TR ? pos.SquareRow : board.currentLevel->boardHeight - pos.SquareRow;
  const int order = pos.SquareCol + board.currentLevel->boardWidth * row;
  SpriteRef->SetSortingOrder(order);
  ArrowSpriteRef->SetSortingOrder(order + 1);
}

void TransporterObstacleBorderView::SetBorder() {
  const auto* const segment = TransporterObstacleManager::Instance->GetTransporterObstacleModel(pos);
  const std::optional<SquarePos> next = segment ? NextSquareOf(*segment) : std::nullopt;
  const std::optional<SquarePos> previous = segment ? PreviousSquareOf(*segment) : std::nullopt;
  // Without both neighbours no tile can be chosen, so an unturned side piece is shown in red.
  if (!next || !previous) {
    SpriteRef->SetColor(kUnresolved);
    return Show(false, 0, 0);
  }
  for (const Tile& tile : kTiles) {
    if (pos + tile.previous == *previous && pos + tile.next == *next)
      return Show(tile.isCorner, tile.tileTurn, tile.arrowTurn);
  }
  // Reached when the two squares are not two different direct neighbours of this one.
  Show(true, 0, 0);
}

void TransporterObstacleBorderView::Show(bool asCorner, float tileTurn, float arrowTurn) {
  isCorner = asCorner;
  SpriteRef->SetSprite(isCorner ? corner : side);
  Object().SetLocalAngle(tileTurn);
  ArrowSpriteRef->Object().Parent()->SetLocalAngle(arrowTurn);
}

void TransporterObstacleBorderView::PlayArrowAnimation() {
  if (turnoffAnimation) return;
  myArrowAnimator->SetEnabled(true);
  myArrowAnimator->Play(isCorner ? cornerAnimaton : straightAnimaton);
}
