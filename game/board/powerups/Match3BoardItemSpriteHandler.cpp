/*
 * Finds the picture for a kind of piece or obstacle in lists filled from data, and loads it by its
 * path. Both getters share SpriteOf, which takes the first entry of that kind and returns null if
 * there is none.
 */
#include "game/board/powerups/Match3BoardItemSpriteHandler.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/board/core/kinds/ObstacleItemType.h"

REGISTER(Match3BoardItemSpriteHandler);

namespace {

template <class Kind>
SpritePtr SpriteOf(const std::vector<ItemSpriteBinder<Kind>>& binders, Kind kind) {
  const auto binder = std::ranges::find(binders, kind, &ItemSpriteBinder<Kind>::itemType);
  return binder == binders.end() ? nullptr : Assets::Load<Sprite>(binder->itemSprite);
}

}  // namespace

void Match3BoardItemSpriteHandler::Describe(Description<Match3BoardItemSpriteHandler>& type) {
  using Self = Match3BoardItemSpriteHandler;
  type.Field("_dropCandyItemTypeSpriteBinders", &Self::_dropCandyItemTypeSpriteBinders)
      .Field("_boardCandyObstacleItemTypeSpriteBinders", &Self::_boardCandyObstacleItemTypeSpriteBinders)
      .Field("_randomColorDropCandyItemTypes", &Self::_randomColorDropCandyItemTypes);
}

void Match3BoardItemSpriteHandler::OnCreated() {
  // A later instance destroys itself and leaves `Instance` pointing to the first.
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().KeepAcrossScenes();
  // The list can come from data. If RandomDropColor stayed in it, the random pick could return
  // that kind again instead of a candy.
  std::erase(_randomColorDropCandyItemTypes, DropItemType::RandomDropColor);
}

SpritePtr Match3BoardItemSpriteHandler::GetDropCandyItemSprite(DropItemType type) const {
  const std::vector<DropItemType>& colors = _randomColorDropCandyItemTypes;
  // Range leaves out its upper end, so six colours give an index from 0 to 5. With an empty list,
  // RandomDropColor is looked up like any other kind.
  if (type == DropItemType::RandomDropColor && !colors.empty()) type = colors[Random::Range(0, int(colors.size()))];
  return SpriteOf(_dropCandyItemTypeSpriteBinders, type);
}

SpritePtr Match3BoardItemSpriteHandler::GetBoardCandyObstacleItemSprite(ObstacleItemType type) const {
  return SpriteOf(_boardCandyObstacleItemTypeSpriteBinders, type);
}
