#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/kinds/DropItemType.h"

class Animator;
class SpriteView;
class Trail;

// The comet that flies from a multi-colour booster to one piece.
class MultiColorBoosterTrailAnimationComponent final : public Component {
 public:
  static void Describe(Description<MultiColorBoosterTrailAnimationComponent>& type);
  // Takes the colour of that piece, if it has one.
  void SetColor(DropItemType target);

  Ref<Trail> trailRenderer;
  Ref<SpriteView> head;
  // For the colours 1 to 6.
  std::vector<SpritePtr> heads;
  std::vector<SpritePtr> rays;
  // In squares a second.
  float trailVelocity = 10;
  float randomDelayMin = 0.1f;
  float randomDelayMax = 1;
  // How long it stays after it has arrived.
  float destroyDelay = 0.25f;
};

// Runs an animator only while its own object is on.
class MultiColorBoosterRotationComponent final : public Component {
 public:
  static void Describe(Description<MultiColorBoosterRotationComponent>& type);
  void OnEnabled() override;
  void OnDisabled() override;

  Ref<Animator> animator;
};
