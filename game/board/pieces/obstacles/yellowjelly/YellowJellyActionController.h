#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class YellowJellyBorderView;

// Shows how jelly spreads to a square. A growing mask uncovers the tiles on the square's four corners.
class YellowJellyActionController final : public Component {
 public:
  static void Describe(Description<YellowJellyActionController>& type);

  // Call this after the jelly's model has been added to the square `to`.
  void Init(SquarePos from, SquarePos to);

  Ref<YellowJellyBorderView> topLeft, topRight, bottomLeft, bottomRight;
  Ref<GameObject> maskTransform;
};

// Turns the events of the spreading jelly's clip into callbacks.
class YellowJellyActionAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<YellowJellyActionAnimationComponent>& type);

  void RegisterHideDropEvent(Callback<> action) { hideDropEvent = std::move(action); }
  void RegisterCheckBordersEvent(Callback<> action) { checkBordersEvent = std::move(action); }
  void OnHideDrop() { Relay(hideDropEvent); }
  void OnCheckBorders() { Relay(checkBordersEvent); }
  void ClearAnimationActions() override;

 private:
  Callback<> hideDropEvent;
  Callback<> checkBordersEvent;
};
