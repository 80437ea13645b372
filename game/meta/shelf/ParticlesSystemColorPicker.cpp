/*
 * Asks once, at the start, which sprite is picked for the slot, and tints the particles with the
 * colour bound to its name. A later pick doesn't change the tint.
 */
#include "game/meta/shelf/ParticlesSystemColorPicker.h"

#include "engine/draw/Particles.h"
#include "game/meta/makeover/interactions/PickedChoice.h"

REGISTER(ParticlesSystemColorPicker);

void ParticlesSystemColorPicker::SpriteBinder::Describe(Description<SpriteBinder>& type) {
  type.Field("mySprite", &SpriteBinder::mySprite).Field("SlotSprite", &SpriteBinder::SlotSprite);
}

void ParticlesSystemColorPicker::Describe(Description<ParticlesSystemColorPicker>& type) {
  type.Field("SlotName", &ParticlesSystemColorPicker::SlotName)
      .Field("SpineDependentImage", &ParticlesSystemColorPicker::SpineDependentImage)
      .Field("binderImages", &ParticlesSystemColorPicker::binderImages);
}

void ParticlesSystemColorPicker::OnStart() {
  const SpritePtr picked = PickedChoice::SlotSprite(SlotName);
  if (!picked || !SpineDependentImage) return;
  for (const SpriteBinder& binder : binderImages) {
    // The whole name has to match. The loop doesn't stop at a match, so with equal entries each
    // sets the tint in turn.
    if (binder.SlotSprite == picked->name) SpineDependentImage->SetTint(binder.mySprite, false);
  }
}
