#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Animator;
class SpriteView;
class Trail;

// The comet that flies from a multi-colour booster to one of the pieces that it clears.
class MultiColorBoosterTrailAnimationComponent final : public Component {
 public:
  static void Describe(Description<MultiColorBoosterTrailAnimationComponent>& type);
  // Takes the colour of the piece `target`. Does nothing if that kind has no colour.
  void SetColor(DropItemType target);

  Ref<Trail> trailRenderer;
  Ref<SpriteView> head;
  // The pictures of the comet for each colour, in the order of DropItemType from BlueColor on.
  std::vector<SpritePtr> heads;
  std::vector<SpritePtr> rays;
  // In squares per second.
  float trailVelocity = 10;
  float randomDelayMin = 0.1f;
  float randomDelayMax = 1;
  // How many seconds the comet stays after its arrival.
  float destroyDelay = 0.25f;
};

// Lets `animator` run only while this component's object is switched on.
class MultiColorBoosterRotationComponent final : public Component {
 public:
  static void Describe(Description<MultiColorBoosterRotationComponent>& type);
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Animator> animator;
};
