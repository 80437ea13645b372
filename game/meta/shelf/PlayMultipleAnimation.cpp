/*
 * Plays three animations of one skeleton on consecutive tracks, with TrackIndex as the running
 * number.
 */
#include "game/meta/shelf/PlayMultipleAnimation.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"

REGISTER(PlayMultipleAnimation);

void PlayMultipleAnimation::Describe(Description<PlayMultipleAnimation>& type) {
  type.Field("skeletonAnimation", &PlayMultipleAnimation::skeletonAnimation)
      .Field("Animation1", &PlayMultipleAnimation::Animation1)
      .Field("Animation2", &PlayMultipleAnimation::Animation2)
      .Field("Animation3", &PlayMultipleAnimation::Animation3)
      .Field("TrackIndex", &PlayMultipleAnimation::TrackIndex)
      .Call("PlayAnimation", &PlayMultipleAnimation::PlayAnimation);
}

void PlayMultipleAnimation::PlayAnimation() {
  // A view set in the field wins over the one on the same object.
  if (!skeletonAnimation) skeletonAnimation = Object().Get<SkeletonView>();
  // The index carries over between calls: starting from 0, the first call uses tracks 0 to 2 and
  // the second uses 3 to 5.
  for (const std::string& name : {Animation1, Animation2, Animation3}) skeletonAnimation->Play(TrackIndex++, name);
}
