/*
 * Turns the state of the four squares around a corner into a four-bit number, and looks up the
 * picture and angle for it. Five pictures are enough, because a turned picture serves for every
 * rotation of its shape. SetPos must come before SetBorder.
 */
#include "game/board/core/views/MyCandySquareBorderView.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/BoardViewBGSets.h"

REGISTER(MyCandySquareBorderView);

namespace {

using enum BoardViewBGSets::Part;

// The four squares around the corner, counter-clockwise from the lower left one. The first is the lowest bit of
// Piece::playable.
constexpr SquarePos kAround[] = {SquarePos::Self, SquarePos::Right, SquarePos::TopRight, SquarePos::Up};

// A quarter turn moves each bit up by one place: 0b0001 at 0 degrees becomes 0b0010 at 90. The
// table has a row for each number from 1 to 15.
struct Piece {
  int playable;
  BoardViewBGSets::Part part;
  float angle;
};

// clang-format off
constexpr Piece kPieces[] = {
    {0b0001, CornerInner, 0}, {0b0010, CornerInner, 90}, {0b0100, CornerInner, 180}, {0b1000, CornerInner, 270},
    {0b0011, Side, 0},        {0b0110, Side, 90},        {0b1100, Side, 180},        {0b1001, Side, 270},
    {0b1110, CornerOuter, 0}, {0b1101, CornerOuter, 90}, {0b1011, CornerOuter, 180}, {0b0111, CornerOuter, 270},
    {0b0101, Cross, 0},       {0b1010, Cross, 90},       {0b1111, Inside, 0},
};
// clang-format on

}  // namespace

void MyCandySquareBorderView::Describe(Description<MyCandySquareBorderView>& type) {
  type.Field("SpriteRef", &MyCandySquareBorderView::SpriteRef);
}

void MyCandySquareBorderView::SetBorder() {
  int playable = 0;
  for (size_t i = 0; i < std::size(kAround); ++i) {
    const MyBoardItemSquareModel* const square = (pos + kAround[i]).squareItemModel();
    // A position without a square counts as not playable. At the lower left corner of a full board
    // only the top right square exists, which gives 0b0100: CornerInner, turned by 180.
    if (square && square->IsPlayable()) playable |= 1 << i;
  }
  const auto piece = std::ranges::find(kPieces, playable, &Piece::playable);
  // Only 0 is not in the table. No square here is playable, so the corner shows nothing.
  if (piece == std::end(kPieces)) return SpriteRef->SetSprite(SpritePtr());
  SpriteRef->SetSprite(MyBoardManager::Instance->boardLook->Get(piece->part));
  Object().SetLocalAngle(piece->angle);
}
