/*
 * Plays the thing's own reactions to a press, each one only if its field is set, and then raises
 * the calls.
 */
#include "game/meta/mansion/items/ItemAnswer.h"

#include "engine/audio/SoundClip.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SkeletonView.h"
#include "engine/files/Assets.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(ItemAnswer);

void ItemAnswer::Describe(Description<ItemAnswer>& type) {
  type.Field("sound", &ItemAnswer::sound)
      .Field("burst", &ItemAnswer::burst)
      .Field("skeleton", &ItemAnswer::skeleton)
      .Field("animations", &ItemAnswer::animations)
      .Field("calls", &ItemAnswer::calls);
}

void ItemAnswer::OnPressed(ItemVisualBase*) {
  if (sound && AudioManager::Instance) AudioManager::Instance->PlayDirectSFX(sound);
  if (burst) burst->Play();
  if (skeleton && !animations.empty()) {
    // With three animations, the taps play numbers 0, 1, 2 and then 0 again. The check for an
    // empty list above also prevents a division by zero here.
    skeleton->Play(0, animations[taps++ % animations.size()]);
    skeleton->Queue(0, "idle", true);
  }
  calls.Raise();
}
