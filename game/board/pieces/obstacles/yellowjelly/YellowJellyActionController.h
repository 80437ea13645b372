#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class YellowJellyBorderView;

// The picture of jelly that creeps onto a square: the four tiles of its corners, which a growing mask uncovers.
class YellowJellyActionController final : public Component {
 public:
  static void Describe(Description<YellowJellyActionController>& type);

  // The new jelly must be in the board's model.
  void Init(SquarePos from, SquarePos to);

  Ref<YellowJellyBorderView> topLeft, topRight, bottomLeft, bottomRight;
  Ref<GameObject> maskTransform;
};

// Relays the events of that clip.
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
