/*
 * Plays the hop of a fruit and ties the events of its clip to the steps of the finisher. The relay
 * component stores the callbacks, and the controller registers them before it plays the clip. At
 * the end, the tidy step restores the sorting layers and empties the relay.
 */
#include "game/board/pieces/drops/collectibles/PinkFruitDropController.h"

#include "engine/objects/GameObject.h"
#include "game/core/helpers/SortingLayerUtils.h"

REGISTER(PinkFruitAnimationComponent);
REGISTER(PinkFruitDropController);

void PinkFruitAnimationComponent::Describe(Description<PinkFruitAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>()
      .Field("tweenPositionObj", &PinkFruitAnimationComponent::tweenPositionObj)
      .Call("OnStartTween", &PinkFruitAnimationComponent::OnStartTween);
}

void PinkFruitAnimationComponent::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  // Otherwise a later clip on the same object could still call the callback of an earlier one.
  startTweenEvent = nullptr;
}

void PinkFruitDropController::AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween,
                                                      Callback<> onComplete) {
  constexpr float kNearEndTime = 0.05f;
  constexpr std::string_view kHop = "PinkFruitDestroy";
  PrepareAnimation();
  const Ref<PinkFruitAnimationComponent> relay = Object().Get<PinkFruitAnimationComponent>();
  // The capture is evaluated here, so the fruit changes its layer at once. The previous layers
  // stay in the closure until the tidy step needs them.
  const auto tidy = [relay, layers = SortingLayerUtils::ChangeAllLayerNames(Object(), "Match3.UI")] {
    SortingLayerUtils::ApplyPreviousLayers(layers);
    relay->ClearAnimationActions();
  };
  // Here the step `startFall` sends off the fruit's copy. It runs at the clip's event, or at the latest when the clip
  // ends.
  finisher.Begin({.nearEnd = std::move(nearEnd),
                  .startFall = {this, [relay, onStartTween] { onStartTween(relay->GetTweenPositionObj()); }},
                  .key = HoldKey(kHop),
                  .tidy = {this, tidy},
                  .onComplete = std::move(onComplete)});
  // This step depends on a timer, not on the clip: it comes 0.05 seconds after the start.
  finisher.After(this, kNearEndTime, &AnimationFinisher::NearEnd);
  relay->RegisterStartTweenEvent({this, [this] { finisher.StartFall(); }});
  relay->RegisterAnimationCompleteAction({this, [this] { finisher.Finish(); }});
  // If the clip cannot run, its events will not come either, so a timer finishes in their place.
  // Without it, `onComplete` would never be called.
  if (!PlayAnimation(kHop) || !Object().IsActiveInTree()) finisher.After(this, 0, &AnimationFinisher::Finish);
}
