#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Particles;

// The particles of a balloon or a boomerang that is destroyed.
class BalloonDestroyParticleColorChanger final : public Component {
 public:
  static void Describe(Description<BalloonDestroyParticleColorChanger>& type);

  // Plays the particles in the colour of this balloon or boomerang. For any other kind of piece, the particles keep
  // their own colour.
  void SetColor(DropItemType dropType);
  void PlayParticle();

  std::vector<Ref<Particles>> ParticleSystemsToChangeColor;
  Color Balllon1Color, Balllon2Color, Balllon3Color, Balllon4Color, Balllon5Color, Balllon6Color;
  Ref<GameObject> ParticleMainRooot;
};

// Marks the template of a balloon. Nothing reads this mark.
class BalloonUnRegisterAnimation final : public Component {};
