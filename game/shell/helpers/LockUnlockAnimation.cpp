/*
 * Fades between a closed and an open padlock. Both animations start with CrossFade, which
 * activates RootObject and returns a sequence, to which they add their own ending. The images and
 * RootObject must be set, while the particles and the animator are optional.
 */
#include "game/shell/helpers/LockUnlockAnimation.h"

#include "engine/draw/Particles.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

REGISTER(LockUnlockAnimation);

namespace {

constexpr float kLockSeconds = 0.5f;
constexpr float kUnlockSeconds = 1;
constexpr float kPauseSeconds = 1;
constexpr float kVanishSeconds = 0.5f;

Tween Show(const Ref<Image>& image, bool shown, float seconds) {
  // The tint is white, so that only the alpha affects the picture. The fade starts from the
  // present tint.
  return Tween::Tint(image, Color::White().WithAlpha(shown ? 1 : 0), seconds);
}

}  // namespace

void LockUnlockAnimation::Describe(Description<LockUnlockAnimation>& type) {
  type.Field("LockImage", &LockUnlockAnimation::LockImage)
      .Field("UnlockImage", &LockUnlockAnimation::UnlockImage)
      .Field("UnlockGlowImage", &LockUnlockAnimation::UnlockGlowImage)
      .Field("RootObject", &LockUnlockAnimation::RootObject)
      .Field("fallUnlockClip", &LockUnlockAnimation::fallUnlockClip)
      .Field("UnlockParticle", &LockUnlockAnimation::UnlockParticle);
}

void LockUnlockAnimation::PurformLockAnimation(Callback<> PerformedCallback) {
  CrossFade(true, kLockSeconds).OnComplete(std::move(PerformedCallback));
}

void LockUnlockAnimation::PerformUnlockAnimation(Callback<> PerformedCallback) {
  // The open padlock and its glow appear from 0 to 1 second and vanish from 1 to 1.5. Insert takes
  // a time from the start of the sequence, so these fades run during the pause, which ends the
  // sequence at 2 seconds.
  CrossFade(false, kUnlockSeconds)
      .Interval(kPauseSeconds)
      .Insert(kUnlockSeconds, Show(UnlockImage, false, kVanishSeconds))
      .Insert(kUnlockSeconds, Show(UnlockGlowImage, false, kVanishSeconds))
      .OnComplete([this, PerformedCallback] {
        // Comes before the callback, so that the callback can show the object again.
        RootObject->SetActive(false);
        PerformedCallback();
      });
  if (UnlockParticle) UnlockParticle->Play();
  if (fallUnlockClip) fallUnlockClip->Play("Unlock");
}

Tween LockUnlockAnimation::CrossFade(bool toLocked, float seconds) {
  // An earlier unlock has left the object hidden, and the fades would not be seen.
  RootObject->SetActive(true);
  return Tween::Sequence(this)
      .Append(Show(LockImage, toLocked, seconds))
      .Join(Show(UnlockImage, !toLocked, seconds))
      .Join(Show(UnlockGlowImage, !toLocked, seconds));
}
