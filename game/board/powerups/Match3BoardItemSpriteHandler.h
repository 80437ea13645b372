#pragma once

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

enum class ObstacleItemType;

// The picture for one kind of piece or obstacle. It is stored as a path, so that it is loaded only when it is needed.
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

// The pictures of pieces and obstacles, for screens outside the board. The first instance stays when the scene changes.
class Match3BoardItemSpriteHandler final : public Component {
 public:
  static inline Ref<Match3BoardItemSpriteHandler> Instance;

  static void Describe(Description<Match3BoardItemSpriteHandler>& type);

  // Returns null for a kind without a picture. For RandomDropColor, returns the picture of a random candy.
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
