/*
 * Plays one clip from an object's own list through the shared AudioManager, picked by an index
 * that callers reach under the registered name PlaySound.
 */
#include "game/hud/shelf/AreaObjectSoundManager.h"

#include "engine/audio/SoundClip.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(AreaObjectSoundManager);

void AreaObjectSoundManager::Describe(Description<AreaObjectSoundManager>& type) {
  type.Field("audioClips", &AreaObjectSoundManager::audioClips).Call("PlaySound", &AreaObjectSoundManager::PlaySound);
}

void AreaObjectSoundManager::PlaySound(int index) {
  if (index < 0) return Log::Error("Sound Error in ", Object().Name(), " : there is no clip ", index);
  // An index past the end or an empty slot stays silent, and only a negative index is logged.
  if (index >= std::ssize(audioClips) || !audioClips[index]) return;
  AudioManager::Instance->PlayDirectSFX(audioClips[index]);
}
