/*
 * Plays a freed lolly's way out of the floor. The clip runs on the active shape, whose animation
 * component passes two events on: one brings the view in front of the UI, the other starts the
 * caller's flight. SetModel must come before Animate, because it chooses the active shape.
 */
#include "game/board/blocks/kulfi/MyChocoKulfiController.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/kulfi/ChocoKulfiItemView.h"

REGISTER(ChocoKulfiItemAnimationComponent);
REGISTER(MyChocoKulfiController);

void ChocoKulfiItemAnimationComponent::Describe(Description<ChocoKulfiItemAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>()
      .Field("tweenDuration", &ChocoKulfiItemAnimationComponent::tweenDuration)
      .Call("OnStartTween", &ChocoKulfiItemAnimationComponent::OnStartTween)
      .Call("OnBringUI", &ChocoKulfiItemAnimationComponent::OnBringUI);
}

void ChocoKulfiItemAnimationComponent::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  // Both callbacks belong to one flight, so a reused lolly must not keep them.
  startTweenEvent = bringToUIEvent = nullptr;
}

void MyChocoKulfiController::Describe(Description<MyChocoKulfiController>& type) {
  type.Field("ChocoKulfiView", &MyChocoKulfiController::ChocoKulfiView);
}

void MyChocoKulfiController::SetModel(ChocoKulfiPtr model) {
  ChocoKulfiModel = std::move(model);
  ChocoKulfiView->SetChocoKulfiType(ChocoKulfiModel->type, ChocoKulfiModel->basePosition);
}

void MyChocoKulfiController::Animate(Callback<> onStartTween) {
  GameObject& shape = ChocoKulfiView->activeSprite->Object();
  // The order matters: this object first moves to where the shape is, and then the shape's own
  // offset is cleared. The other way round, the offset would be lost before it was read.
  Object().SetPosition(shape.Position());
  shape.SetLocalPosition({});
  auto& relay = *shape.Get<ChocoKulfiItemAnimationComponent>();
  // Both callbacks are in place before Play, so the clip cannot raise an event that has no
  // receiver yet.
  relay.RegisterStartTweenEvent(std::move(onStartTween));
  relay.RegisterBringUI({ChocoKulfiView, &ChocoKulfiItemView::BringToUI});
  shape.Get<Animator>()->Play(ChocoKulfiView->IsHorizontal() ? "Horizontal" : "Vertical");
}

float MyChocoKulfiController::TweenDuration() const {
  // Read from the active shape, so each shape can have its own flight time.
  return ChocoKulfiView->activeSprite->Object().Get<ChocoKulfiItemAnimationComponent>()->tweenDuration;
}
