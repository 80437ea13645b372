/*
 * Listens to the skeleton's events while the component is enabled, and plays the clap for those
 * with the right name.
 */
#include "game/meta/cutscenes/commands/SpineCharacterClapSound.h"

#include "engine/draw/SkeletonView.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(SpineCharacterClapSound);

void SpineCharacterClapSound::Describe(Description<SpineCharacterClapSound>& type) {
  type.Field("spineCharacter", &SpineCharacterClapSound::spineCharacter)
      .Field("clapEventName", &SpineCharacterClapSound::clapEventName);
}

void SpineCharacterClapSound::OnEnabled() {
  spineCharacter->OnEvent.AddWhileEnabled(this, &SpineCharacterClapSound::OnSkeletonEvent);
}

void SpineCharacterClapSound::OnSkeletonEvent(const SkeletonEvent& event) {
  // Other events of the skeleton arrive here too. The name must match exactly, including upper and
  // lower case.
  if (event.name == clapEventName) AudioManager::Play(GameplayAudioClipEnum::levelcompleteCharacterClap);
}
