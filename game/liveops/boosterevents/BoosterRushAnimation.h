#pragma once

#include <deque>
#include <memory>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class BoosterRushPABasketManager;
class MyMatch3BoosterManager;
class Template;

// Works in the level's scene: shows a basket, which throws the power-ups of the booster rush onto the board.
class BoosterRushAnimation final : public Component {
 public:
  static inline Ref<BoosterRushAnimation> Instance;
  static void Describe(Description<BoosterRushAnimation>& type);

  // Blocks the player's input until the power-ups are on the board. `completeAction` also runs if no square is free.
  Routine PlayBoosterRushAnimation(Callback<> completeAction);
  void StartBoosterAnim();

  void OnCreated() override { Instance = this; }
  void OnStart() override;

 private:
  BoosterRushPABasketManager& ShowBasket(int tier);
  Tween EmptyBasket(BoosterRushPABasketManager& basket, int tier, const std::vector<SquarePos>& squares);
  void PlacePowerUps(const std::vector<SquarePos>& squares);
  void DestroyOldestPicture();

  std::shared_ptr<const Template> Basket;
  // The pictures that are flying to the board. The oldest comes first.
  std::deque<Ref<GameObject>> basketItemsHolder;
  float BasketHoldTime = 0.35f;
  float BasketFallDelay = 0;
  Ease jumpEaseType = Ease::OutQuad;
  Ref<MyMatch3BoosterManager> boosterManager;
  float _animationDelay = 0.8f;
  float _itemJumpToPosSpeed = 0.5f;
};
