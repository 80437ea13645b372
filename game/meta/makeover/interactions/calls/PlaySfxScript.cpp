/*
 * Starts and stops one clip through TaskEffects, either by calls or along with the enabling and
 * disabling of the component.
 */
#include "game/meta/makeover/interactions/calls/PlaySfxScript.h"

#include "game/meta/makeover/interactions/TaskEffects.h"

REGISTER(PlaySfxScript);

void PlaySfxScript::Describe(Description<PlaySfxScript>& type) {
  type.Field("audioClip", &PlaySfxScript::audioClip)
      .Field("canPlayOnEnable", &PlaySfxScript::canPlayOnEnable)
      .Field("isLoop", &PlaySfxScript::isLoop)
      .Call("PlayAudio", &PlaySfxScript::PlayAudio)
      .Call("StopSound", &PlaySfxScript::StopSound);
}

void PlaySfxScript::PlayAudio() { TaskEffects::Play(audioClip, isLoop); }

void PlaySfxScript::StopSound() { TaskEffects::Stop(audioClip); }

void PlaySfxScript::OnEnabled() {
  if (canPlayOnEnable) PlayAudio();
}

// A single play started by PlayAudio alone isn't cut off here. A loop is, because it has no end of
// its own.
void PlaySfxScript::OnDisabled() {
  if (canPlayOnEnable || isLoop) StopSound();
}
