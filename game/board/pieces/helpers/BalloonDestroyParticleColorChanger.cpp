/*
 * Tints the particles of a destroyed balloon or boomerang, then switches on their root object. The
 * tint is one of six colours set in the template, chosen by the colour of the piece.
 */
#include "game/board/pieces/helpers/BalloonDestroyParticleColorChanger.h"

#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

REGISTER(BalloonDestroyParticleColorChanger);
REGISTER(BalloonUnRegisterAnimation);

using Changer = BalloonDestroyParticleColorChanger;

void Changer::Describe(Description<Changer>& type) {
  type.Field("ParticleSystemsToChangeColor", &Changer::ParticleSystemsToChangeColor)
      .Field("Balllon1Color", &Changer::Balllon1Color)
      .Field("Balllon2Color", &Changer::Balllon2Color)
      .Field("Balllon3Color", &Changer::Balllon3Color)
      .Field("Balllon4Color", &Changer::Balllon4Color)
      .Field("Balllon5Color", &Changer::Balllon5Color)
      .Field("Balllon6Color", &Changer::Balllon6Color)
      .Field("ParticleMainRooot", &Changer::ParticleMainRooot);
}

void Changer::SetColor(DropItemType dropType) {
  using namespace CandyDropItemTypeExtensions;
  if (CheckBalloonAt(dropType) || CheckBoomerangAt(dropType)) {
    const Color colors[] = {Balllon1Color, Balllon2Color, Balllon3Color, Balllon4Color, Balllon5Color, Balllon6Color};
    // The distance from BlueColor is the index: blue gives 0 and so `Balllon1Color`, the next
    // enumerator gives 1. The six colours must stay consecutive in the enum, in the order of the
    // fields, or the index leaves the array.
    const Color tint = colors[int(ToColor(dropType)) - int(DropItemType::BlueColor)];
    for (const Ref<Particles>& particles : ParticleSystemsToChangeColor) particles->SetTint(tint, false);
  }
  // This comes last, so that the tint is already set when the particles appear.
  PlayParticle();
}

void Changer::PlayParticle() { ParticleMainRooot->SetActive(true); }
