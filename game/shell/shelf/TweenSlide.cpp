/*
 * Moves one object to the place of another when asked.
 */
#include "game/shell/shelf/TweenSlide.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(TweenSlide);

void TweenSlide::Describe(Description<TweenSlide>& type) {
  type.Field("TargetObjectToSlide", &TweenSlide::TargetObjectToSlide)
      .Field("SlideToPos", &TweenSlide::SlideToPos)
      .Field("MoveDuration", &TweenSlide::MoveDuration)
      .Call("SlideNow", &TweenSlide::SlideNow);
}

// The destination is read once, at the call. If `SlideToPos` moves afterwards, the slide still
// ends at the old place.
void TweenSlide::SlideNow() { Tween::Move(TargetObjectToSlide, SlideToPos->Position(), MoveDuration); }
