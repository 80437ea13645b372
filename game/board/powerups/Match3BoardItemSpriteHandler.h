#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

enum class ObstacleItemType;

// The picture is a path, so that the board's art is loaded only when somebody asks for it.
template <class Kind>
struct ItemSpriteBinder {
  static void Describe(Description<ItemSpriteBinder>& type) {
    type.Field("itemType", &ItemSpriteBinder::itemType).Field("itemSprite", &ItemSpriteBinder::itemSprite);
  }

  Kind itemType{};
  std::string itemSprite;
};

using DropCandyItemTypeSpriteBinder = ItemSpriteBinder<DropItemType>;
using BoardCandyObstacleItemTypeSpriteBinder = ItemSpriteBinder<ObstacleItemType>;

// The pictures of pieces and obstacles, for screens that show them off the board. The first one outlives its scene.
class Match3BoardItemSpriteHandler final : public Component {
 public:
  static inline Ref<Match3BoardItemSpriteHandler> Instance;

  static void Describe(Description<Match3BoardItemSpriteHandler>& type);

  // None for a kind without a binder. RandomDropColor draws a colour.
  SpritePtr GetDropCandyItemSprite(DropItemType type) const;
  SpritePtr GetBoardCandyObstacleItemSprite(ObstacleItemType type) const;

  void OnCreated() override;

 private:
  std::vector<DropCandyItemTypeSpriteBinder> _dropCandyItemTypeSpriteBinders;
  std::vector<BoardCandyObstacleItemTypeSpriteBinder> _boardCandyObstacleItemTypeSpriteBinders;
  std::vector<DropItemType> _randomColorDropCandyItemTypes{DropItemType::BlueColor,   DropItemType::GreenColor,
                                                           DropItemType::YellowColor, DropItemType::PurpleColor,
                                                           DropItemType::OrangeColor, DropItemType::RedColor};
};
