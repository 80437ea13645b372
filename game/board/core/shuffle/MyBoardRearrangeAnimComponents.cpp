/*
 * Registers the component and, on top of what its base describes, exposes two methods under the
 * names by which the clip's events call them.
 */
#include "game/board/core/shuffle/MyBoardRearrangeAnimComponents.h"

REGISTER(MyBoardRearrangeCanvasAnimComponent);

void MyBoardRearrangeCanvasAnimComponent::Describe(Description<MyBoardRearrangeCanvasAnimComponent>& type) {
  type.Base<BaseAnimationComponent>()
      .Call("OnStartCollect", &MyBoardRearrangeCanvasAnimComponent::OnStartCollect)
      .Call("OnSpread", &MyBoardRearrangeCanvasAnimComponent::OnSpread);
}

void MyBoardRearrangeCanvasAnimComponent::ClearAnimationActions() {
  // The base drops its own callbacks, which this override would otherwise leave in place.
  BaseAnimationComponent::ClearAnimationActions();
  rearrangeStartCollectEvent = nullptr;
  spreadEvent = nullptr;
}
