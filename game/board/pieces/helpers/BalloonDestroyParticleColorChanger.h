#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Particles;

// The burst of a balloon or a boomerang.
class BalloonDestroyParticleColorChanger final : public Component {
 public:
  static void Describe(Description<BalloonDestroyParticleColorChanger>& type);

  // Plays it; any other kind leaves it untinted.
  void SetColor(DropItemType dropType);
  void PlayParticle();

  std::vector<Ref<Particles>> ParticleSystemsToChangeColor;
  Color Balllon1Color, Balllon2Color, Balllon3Color, Balllon4Color, Balllon5Color, Balllon6Color;
  Ref<GameObject> ParticleMainRooot;
};

// Marks the template of a balloon.
class BalloonUnRegisterAnimation final : public Component {};
