/*
 * Plays a list of animations as a chain: the end of each one advances the index and starts the
 * next.
 */
#include "game/shell/shelf/UISpineRandomize.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"

REGISTER(UISpineRandomize);

void UISpineRandomize::Describe(Description<UISpineRandomize>& type) {
  type.Field("SpineObject", &UISpineRandomize::SpineObject)
      .Field("Animation", &UISpineRandomize::Animation)
      .Field("LoopCount", &UISpineRandomize::LoopCount)
      .Call("PlayGivenAnimationsInLoop", &UISpineRandomize::PlayGivenAnimationsInLoop);
}

void UISpineRandomize::PlayGivenAnimationsInLoop() {
  // This also protects the modulo in OnAnimationComplete, which is reached only after something
  // has played.
  if (Animation.empty()) return;
  SpineObject->Restart();
  SpineObject->Play(0, Animation.at(LoopCount))->OnComplete(this, &UISpineRandomize::OnAnimationComplete);
}

void UISpineRandomize::OnAnimationComplete() {
  // With three animations the index goes 0, 1, 2, 0. It advances even if the object is inactive.
  // The chain then stops, and the next call goes on from there.
  LoopCount = (LoopCount + 1) % int(Animation.size());
  if (Object().IsActiveInTree()) PlayGivenAnimationsInLoop();
}
