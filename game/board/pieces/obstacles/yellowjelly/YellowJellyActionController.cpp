/*
 * Places the pieces of the animation that shows jelly growing onto a square, and passes the events
 * of its clip on. Init sets up four outline tiles and the mask from the direction of the spread.
 * The animation component holds one callback for each event until ClearAnimationActions drops
 * them.
 */
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyActionController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyBordersController.h"

REGISTER(YellowJellyActionController);
REGISTER(YellowJellyActionAnimationComponent);

void YellowJellyActionController::Describe(Description<YellowJellyActionController>& type) {
  using Self = YellowJellyActionController;
  type.Field("topLeft", &Self::topLeft)
      .Field("topRight", &Self::topRight)
      .Field("bottomLeft", &Self::bottomLeft)
      .Field("bottomRight", &Self::bottomRight)
      .Field("maskTransform", &Self::maskTransform);
}

void YellowJellyActionController::Init(SquarePos from, SquarePos to) {
  Object().Get<Animator>()->Play("YellowJellySpread");
  const std::pair<YellowJellyBorderView*, SquarePos> corners[] = {{topLeft, SquarePos::Left},
                                                                  {topRight, SquarePos::Self},
                                                                  {bottomLeft, SquarePos::BottomLeft},
                                                                  {bottomRight, SquarePos::Down}};
  // A tile belongs to the square whose top right corner it covers. So the top right tile takes the
  // position `to` itself, and the other three take its left, lower left and lower neighbours.
  for (const auto& [tile, step] : corners) {
    tile->SetPos(to + step);
    tile->SetBorder();
  }
  // Range leaves out its upper end, so `side` is -0.5 or 0.5. For a spread along a row, x is half
  // the step and y is this random side. Along a column the two swap.
  const float side = float(Random::Range(0, 2)) - 0.5f;
  const Vec2 ahead = (to - from).ToVector2() / 2;
  maskTransform->SetLocalPosition(to.SquareRow == from.SquareRow ? Vec2{ahead.x, side} : Vec2{side, ahead.y});
}

void YellowJellyActionAnimationComponent::Describe(Description<YellowJellyActionAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>()
      .Call("OnHideDrop", &YellowJellyActionAnimationComponent::OnHideDrop)
      .Call("OnCheckBorders", &YellowJellyActionAnimationComponent::OnCheckBorders);
}

void YellowJellyActionAnimationComponent::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  hideDropEvent = nullptr;
  checkBordersEvent = nullptr;
}
