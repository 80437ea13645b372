/*
 * Makes OnAnimationTrigger callable by name, and keeps what the base class describes.
 */
#include "game/board/shelf/MyBoardRearrangeAnimComponent.h"

REGISTER(MyBoardRearrangeAnimComponent);

void MyBoardRearrangeAnimComponent::Describe(Description<MyBoardRearrangeAnimComponent>& type) {
  type.Base<BaseAnimationComponent>().Call("OnAnimationTrigger", &MyBoardRearrangeAnimComponent::OnAnimationTrigger);
}
