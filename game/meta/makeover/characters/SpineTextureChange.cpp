/*
 * Carries out changes to a guest's skeleton: slot alpha, pictures, tints, animations and the alpha
 * of the whole figure. The slot work is handed to SkeletonAnimationExtensions, and
 * ToggleAttachment then tells the watchers in slotAvalible, so that objects tied to a slot follow
 * it. Animations run on two tracks of the same SkeletonView. Nearly everything here uses
 * skeletonAnimation without a check, so FillInParts must have found it first.
 */
#include "game/meta/makeover/characters/SpineTextureChange.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/core/helpers/SkeletonAnimationExtensions.h"
#include "game/meta/makeover/characters/SpineObjectOnWhenSlotAvalible.h"
#include "game/meta/makeover/interactions/kinds/SpineAnimationPlayOnTriggerInteractableTaskController.h"

REGISTER(SpineTextureChange);

void SpineTextureChange::Describe(Description<SpineTextureChange>& type) {
  type.Field("skeletonAnimation", &SpineTextureChange::skeletonAnimation)
      .Field("mySlotName", &SpineTextureChange::mySlotName)
      .Field("value", &SpineTextureChange::value)
      .Field("rootbone", &SpineTextureChange::rootbone)
      .Field("slotAvalible", &SpineTextureChange::slotAvalible)
      .AfterChange(&SpineTextureChange::FillInParts)
      .Call("ChangeTexture", static_cast<void (SpineTextureChange::*)()>(&SpineTextureChange::ChangeTexture))
      .Call("PrintSlots", &SpineTextureChange::PrintSlots);
}

// Runs before OnCreated, because a guest is already dressed while the object is still inactive.
void SpineTextureChange::FillInParts() {
  if (!skeletonAnimation) skeletonAnimation = Object().Get<SkeletonView>();
  if (!rootbone) rootbone = &Object();
}

void SpineTextureChange::ToggleAttachment(std::string_view key, float alpha) {
  SkeletonAnimationExtensions::ToggleSlot(*skeletonAnimation, key, alpha);
  UpdateSlotAvalible(key, alpha);
}

void SpineTextureChange::UpdateSlotAvalible(std::string_view changeSlot, float alpha) {
  for (const auto& watcher : slotAvalible) {
    // Several watchers may name the same slot, so the search goes on after a match. Empty entries
    // in the list are skipped.
    if (watcher && watcher->SlotId == changeSlot) watcher->CheckSlot(alpha);
  }
}

void SpineTextureChange::ChangeTexture(std::string_view slotName, const SpritePtr& SlotSprite) {
  // Unlike ToggleAttachment, this tells no watcher, so objects tied to the slot keep their state.
  SkeletonAnimationExtensions::ChangeTexture(*skeletonAnimation, SlotSprite, slotName);
}

void SpineTextureChange::ChangeColor(std::string_view slotName, Color SlotColor) {
  ToggleAttachment(slotName, 1);
  SkeletonAnimationExtensions::ChangeSlotColor(*skeletonAnimation, slotName, SlotColor);
  UpdateSlotAvalible(slotName, 1);
}

float SpineTextureChange::GetAlphaValue(std::string_view key) const {
  return SkeletonAnimationExtensions::GetSlotAlpha(*skeletonAnimation, key);
}

Color SpineTextureChange::GetColorValue(std::string_view key) const {
  return SkeletonAnimationExtensions::GetSlotColor(*skeletonAnimation, key);
}

SkeletonView* SpineTextureChange::GetSpineSkeletonAnimtion() const { return skeletonAnimation.Get(); }

void SpineTextureChange::PrintSlots() const { SkeletonAnimationExtensions::PrintAttechments(*skeletonAnimation); }

void SpineTextureChange::PlaySpineAnimation(std::string_view AnimName, Callback<> AnimationCompleted) {
  if (AnimName.empty()) return AnimationCompleted();
  skeletonAnimation->Clear(kMainTrack);
  // OnEnd is used instead of OnComplete so that a cut-short animation also reports back. The
  // callback is therefore no proof that the animation played to its last frame.
  skeletonAnimation->Play(kMainTrack, AnimName)->OnEnd(this, std::move(AnimationCompleted));
}

void SpineTextureChange::PlayChoiceSpineAnimation(std::string_view AnimName) {
  if (AnimName.empty()) return;
  // The track clears itself after one round, so that the option's animation no longer lies over
  // track 0.
  skeletonAnimation->Play(kChoiceTrack, AnimName)->OnComplete(this, [this] { skeletonAnimation->Clear(kChoiceTrack); });
}

void SpineTextureChange::PlayIdleSpineAnimation(std::string_view AnimName, Callback<> AnimationCompleted) {
  if (AnimName.empty()) return AnimationCompleted();
  // This index is static and thus shared by all guests. It goes back to 0 together with ClearAll,
  // which also drops an option's animation on track 1.
  SpineAnimationPlayOnTriggerInteractableTaskController::CurrentRunningTrackIndex = 0;
  skeletonAnimation->ClearAll();
  skeletonAnimation->Play(kMainTrack, AnimName, true)->OnComplete(this, std::move(AnimationCompleted));
}

void SpineTextureChange::StopAnimation() {
  Track* const track = skeletonAnimation->Current(kMainTrack);
  if (!track) return;
  // Looping goes off before the time is set to the end, so that the track has no further round to
  // begin. Apply then puts the guest in that last pose.
  track->loop = false;
  track->time = track->Length();
  skeletonAnimation->Apply(track->Name(), 0, track->Length());
}

void SpineTextureChange::StopSpecialAnimation() { skeletonAnimation->Clear(kMainTrack); }

// A guest at alpha 0.3 jumps to 1 before this fade begins, whereas FadeInCharacter would go on
// from 0.3.
Tween SpineTextureChange::FadeOutCharacter(float alpha, float duration) { return Fade(1, alpha, duration); }

Tween SpineTextureChange::FadeInCharacter(float alpha, float duration) {
  return Fade(skeletonAnimation->Alpha(), alpha, duration);
}

void SpineTextureChange::FadeCharacterInstant(float alpha) { skeletonAnimation->SetAlpha(alpha); }

// Fades the figure as a whole and leaves the watchers of single slots alone. The tween is returned
// so that the caller can chain to it or stop it.
Tween SpineTextureChange::Fade(float from, float to, float duration) {
  const auto show = [this](float alpha) { FadeCharacterInstant(alpha); };
  return Tween::Value(this, from, to, duration, show).SetEase(Ease::InOutSine);
}
