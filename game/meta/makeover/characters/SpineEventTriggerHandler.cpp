/*
 * Turns events from a guest's animations into sounds, a timer signal, special actions or slot
 * changes. Events arrive from the guest's own SkeletonView and from a delegate shared by the
 * scene, and both ways end in HandleAnimationStateEvent. Slot changes go on through Switch to
 * SpineTextureChange, which alters the picture, and to MakeoverSpineSlotsLoader, which notes the
 * state. The parts must be filled in before OnStart, which subscribes to the view.
 */
#include "game/meta/makeover/characters/SpineEventTriggerHandler.h"

#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/GameDelegates.h"
#include "game/meta/makeover/characters/CharacterSpecialTrigger.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/shell/audio/AudioManager.h"

namespace CharaterSpine {

REGISTER(SpineEventTriggerHandler);

void SpineEventTriggerHandler::Describe(Description<SpineEventTriggerHandler>& type) {
  type.Field("skeletonAnimation", &SpineEventTriggerHandler::skeletonAnimation)
      .Field("makeoverSpineSlotsLoader", &SpineEventTriggerHandler::makeoverSpineSlotsLoader)
      .Field("characterSpecialTrigger", &SpineEventTriggerHandler::characterSpecialTrigger)
      .Field("SpineTextureChange", &SpineEventTriggerHandler::SpineTextureChange)
      .Field("eventName", &SpineEventTriggerHandler::eventName)
      .AfterChange(&SpineEventTriggerHandler::FillInParts);
}

void SpineEventTriggerHandler::FillInParts() {
  if (!skeletonAnimation) skeletonAnimation = Object().Get<SkeletonView>();
  if (!makeoverSpineSlotsLoader) makeoverSpineSlotsLoader = Object().Get<MakeoverSpineSlotsLoader>();
  // The leading :: is needed because the field has the same name as its class and hides it here.
  if (!SpineTextureChange) SpineTextureChange = Object().Get<::SpineTextureChange>();
}

void SpineEventTriggerHandler::OnStart() {
  // This event reaches the guests of all episodes in the scene. Only the guest of the open episode may react to it.
  GameDelegates::onInteractabeTaskSpecialEventTrigger.Add(this, [this](Track* track, const SkeletonEvent& event) {
    if (IsRunning()) HandleAnimationStateEvent(track, event);
  });
  // The shared event is already subscribed at this point, so a guest without a slots loader still
  // reacts to it, but not to the events of its own view.
  if (!skeletonAnimation || !skeletonAnimation->GetSkeleton() || !makeoverSpineSlotsLoader) return;
  skeletonAnimation->sounds = false;
  skeletonAnimation->OnEvent.Add(this,
                                 [this](const SkeletonEvent& event) { HandleAnimationStateEvent(nullptr, event); });
  if (characterSpecialTrigger) characterSpecialTrigger->SetSpineEventTriggerHandler(this);
}

void SpineEventTriggerHandler::HandleAnimationStateEvent(Track*, const SkeletonEvent& e) {
  if (!e.sound.empty()) {
    const std::string clip = Strings::Replace(Strings::Replace(e.sound, ".mp3", ""), ".wav", "");
    if (AudioManager::Instance) AudioManager::Instance->PlaySFX(clip);
  } else if (!eventName.empty() && e.name == eventName) {
    GameDelegates::Raise_OnShowSpineAnimationTimer(e.floatValue);
  } else if (characterSpecialTrigger && characterSpecialTrigger->IsTriggerMatch(e)) {
    characterSpecialTrigger->PerformAction(e);
  } else {
    for (const auto& slot : Strings::Split(e.text, ',')) {
      // An int of -1 counts as 1: "cup,blanket" with int -1 and float 0.5 fades in both hidden
      // slots over half a second. Blank pieces, as in "cup,,blanket", are skipped.
      if (!Strings::Trim(slot).empty()) Switch(slot, e.intValue == -1 ? 1 : e.intValue, e.floatValue);
    }
  }
}

void SpineEventTriggerHandler::Switch(std::string_view key, int value, float duration) {
  duration != 0 ? ToggleAttachmentThroughOutTime(key, value, duration) : ToggleAttachment(key, value);
}

void SpineEventTriggerHandler::ToggleAttachment(std::string_view key, int value) {
  SpineTextureChange->ToggleAttachment(key, float(value));
  if (makeoverSpineSlotsLoader) makeoverSpineSlotsLoader->SetValueFor(key, value, false);
}

void SpineEventTriggerHandler::ToggleAttachmentThroughOutTime(std::string_view key, int value, float duration) {
  if (makeoverSpineSlotsLoader) makeoverSpineSlotsLoader->SetValueFor(key, value, false);
  // The fade below starts at the opposite value, |value - 1|. Without this check, a slot that is
  // already visible would vanish and fade in again.
  if (SpineTextureChange->GetAlphaValue(key) == float(value)) return;
  // The key is copied into a string because the fade outlives this call, while the view may point
  // into a piece of the event's text that is gone by then.
  Tween::Value(this, float(std::abs(value - 1)), float(value), duration,
               [this, slot = std::string(key)](float alpha) { SpineTextureChange->ToggleAttachment(slot, alpha); });
}

}  // namespace CharaterSpine
