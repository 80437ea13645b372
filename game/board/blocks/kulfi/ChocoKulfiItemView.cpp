/*
 * Shows one of several lolly shapes and moves its sprites between the floor's layer and the UI's.
 * Both moves go through Sort, which treats all shapes alike, so it does not matter which one is
 * active.
 */
#include "game/board/blocks/kulfi/ChocoKulfiItemView.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(ChocoKulfiItemView);

namespace {

constexpr int kFloorOrder = 30;
constexpr int kFlightOrder = 10001;
constexpr int kOrdersPerSquare = 100;

}  // namespace

void ChocoKulfiItemView::Describe(Description<ChocoKulfiItemView>& type) {
  type.Field("ChocoKulfiSprites", &ChocoKulfiItemView::ChocoKulfiSprites)
      .Field("juiceSprites", &ChocoKulfiItemView::juiceSprites)
      .Field("shineSprites", &ChocoKulfiItemView::shineSprites);
}

void ChocoKulfiItemView::SetChocoKulfiType(ChocoKulfiEnum kind, SquarePos base) {
  type = kind;
  basePosition = base;
  BringToWorld();
  for (GameObject* const shape : Object().Children()) shape->SetActive(false);
  // The enum value 1 takes sprite 0. `at` throws if the kind has no sprite.
  activeSprite = ChocoKulfiSprites.at(int(kind) - 1);
  activeSprite->Object().SetActive(true);
}

void ChocoKulfiItemView::BringToWorld() { Sort("Match3.Board", kFloorOrder, 0); }

void ChocoKulfiItemView::BringToUI() { Sort("Match3.UI", GetAdditionalSortingOrder() + kFlightOrder, 1); }

int ChocoKulfiItemView::GetAdditionalSortingOrder() const {
  const int width = MyBoardManager::Instance->currentLevel->boardWidth;
  // On a board 9 wide, row 2 and column 3 give (2 * 9 + 3) * 100 = 2100. BringToUI then uses the
  // orders 12101 to 12103, so lollies from different squares never share one.
  return (basePosition.SquareRow * width + basePosition.SquareCol) * kOrdersPerSquare;
}

// A step of 1 stacks the juice over the lolly and the shine over the juice. A step of 0 gives all
// three the same order.
void ChocoKulfiItemView::Sort(std::string_view layer, int order, int step) {
  for (const auto* const sprites : {&ChocoKulfiSprites, &juiceSprites, &shineSprites}) {
    for (const Ref<SpriteView>& sprite : *sprites) {
      sprite->SetSortingLayer(layer);
      sprite->SetSortingOrder(order);
    }
    order += step;
  }
}
