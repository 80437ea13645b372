/*
 * Listens to a mask's progress and fades an image at the moment when the mask becomes revealed.
 * `wasRevealed` holds the last known state, so that only a change has an effect.
 */
#include "game/meta/makeover/interactions/scratch/DovraneMaskUIDissolve.h"

#include "engine/draw/Drawable.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/interactions/scratch/DovraneMask.h"

namespace Dovrane {

REGISTER(DovraneMaskUIDissolve);

void DovraneMaskUIDissolve::Describe(Description<DovraneMaskUIDissolve>& type) {
  type.Field("duration", &DovraneMaskUIDissolve::duration)
      .Field("image", &DovraneMaskUIDissolve::image)
      .Field("mask", &DovraneMaskUIDissolve::mask);
}

void DovraneMaskUIDissolve::OnEnabled() {
  if (!image) image = Object().Get<Drawable>();
  if (!mask) mask = Object().Get<DovraneMask>();
  mask->RevealProgressChanged.AddWhileEnabled(this, &DovraneMaskUIDissolve::OnProgress);
  // Takes the present state without a fade. A cover that is already revealed is simply hidden.
  wasRevealed = mask->IsRevealed();
  image->SetAlpha(wasRevealed ? 0 : 1);
}

void DovraneMaskUIDissolve::OnDisabled() { dissolveRoutine.Kill(); }

void DovraneMaskUIDissolve::OnProgress(float, bool isRevealed) {
  if (std::exchange(wasRevealed, isRevealed) == isRevealed) return;
  dissolveRoutine.Kill();
  // The fade starts from opaque. If the cover has been restored instead, this line alone brings
  // the image back.
  image->SetAlpha(1);
  if (isRevealed) dissolveRoutine = Tween::Fade(image, 0, duration).SetEase(Ease::Linear);
}

}  // namespace Dovrane
