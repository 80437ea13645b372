/*
 * Sets the sprite's alpha from a curve at every update. Show replaces the whole colour, so a tint
 * from elsewhere is lost.
 */
#include "game/core/shelf/SpriteAlphaAnimator.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/core/shelf/PulseCurve.h"

REGISTER(SpriteAlphaAnimator);

namespace {

constexpr float kLowestAlpha = 0.4f;

}  // namespace

void SpriteAlphaAnimator::Describe(Description<SpriteAlphaAnimator>& type) {
  type.Field("AnimationCurve", &SpriteAlphaAnimator::AnimationCurve).Call("Reset", &SpriteAlphaAnimator::Reset);
}

void SpriteAlphaAnimator::OnCreated() {
  // A curve that has been set already is kept.
  if (AnimationCurve.IsEmpty()) AnimationCurve = PulseCurve::From(kLowestAlpha);
}

void SpriteAlphaAnimator::OnUpdate() { Show(PulseCurve::ShareNow(AnimationCurve)); }

// This lasts only until the next OnUpdate, which sets the alpha from the curve again.
void SpriteAlphaAnimator::Reset() { Show(1); }

void SpriteAlphaAnimator::Show(float alpha) {
  if (SpriteView* const view = Object().Get<SpriteView>()) view->SetColor(Color::White().WithAlpha(alpha));
}
