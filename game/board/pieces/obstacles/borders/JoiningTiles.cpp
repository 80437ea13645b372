/*
 * Chooses the sprite of an outline tile from the squares around its corner. SetBorder asks the
 * derived class through IsFilled, adds up the values and builds the sprite's name from the sum.
 * Holds is an aid for derived classes whose squares are filled by obstacles.
 */
#include "game/board/pieces/obstacles/borders/JoiningTiles.h"

#include <algorithm>

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/objects/Template.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"

namespace {

// The tile's own position is the square at its lower left. Each value is a separate power of two,
// so no two combinations share a sum.
constexpr std::pair<SquarePos, int> kQuarters[] = {
    {SquarePos::Up, 1}, {SquarePos::TopRight, 2}, {SquarePos::Right, 4}, {SquarePos::Self, 8}};

}  // namespace

void JoiningTile::Describe(Description<JoiningTile>& type) {
  type.Field("SpriteRef", &JoiningTile::SpriteRef).Field("pictures", &JoiningTile::pictures);
}

void JoiningTile::SetBorder() {
  shown = 0;
  for (const auto& [step, number] : kQuarters) {
    // If only the upper left and lower left squares are filled, the sum is 1 + 8 = 9 and the name
    // ends in 9.
    if (IsFilled(pos + step)) shown += number;
  }
  SpriteRef->SetSprite(shown > 0 ? Sprite::Named(Concat(pictures, shown)) : nullptr);
}

bool JoiningTile::Holds(SquarePos square, ObstacleItemType first, ObstacleItemType last) {
  const MyBoardItemSquareModel* const model = square.squareItemModel();
  if (!model || !model->container) return false;
  return std::ranges::any_of(model->container->obstaclesItemModel,
                             [&](const ObstacleModelPtr& obstacle) { return IsBetween(obstacle->type, first, last); });
}

void JoiningTiles::Describe(Description<JoiningTiles>& type) {
  type.Field("borderTemplate", &JoiningTiles::pieceTemplate).Field("borderRoot", &JoiningTiles::pieceRoot);
}
