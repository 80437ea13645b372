#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Calls.h"
#include "engine/time/Ease.h"
#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/core/kinds/DropItemType.h"

class Animator;
class Particles;
class SpriteView;
struct Burst;

// Turns the events of a clip into callbacks. OnStartFall comes before the clip ends: from then on the square may be
// refilled.
class DropCandyItemDestroyAnimCompo : public BaseAnimationComponent {
 public:
  static void Describe(Description<DropCandyItemDestroyAnimCompo>& type);

  void RegisterStartFallAction(Callback<> action) { startFallAction = std::move(action); }
  void OnStartFall() { Relay(startFallAction); }
  void ClearAnimationActions() override;

 private:
  Callback<> startFallAction;
};

// Turns the events of a piece's clips into callbacks.
class DropCandyItemAnimCompo : public DropCandyItemDestroyAnimCompo {
 public:
  static void Describe(Description<DropCandyItemAnimCompo>& type);

  void RegisterStartMoveAction(Callback<> action) { startMoveAction = std::move(action); }
  void RegisterSwapAction(Callback<> action) { swapAction = std::move(action); }
  void OnStartMove() { Relay(startMoveAction); }
  void OnSwapComplete() { Relay(swapAction); }
  void OnCustomEventOccure() { CustomEvent.Raise(); }
  void TurnOnCandyGlow() { ShowGlow(true); }
  void TurnOffCandyGlow() { ShowGlow(false); }
  void ClearAnimationActions() override;

  // How a piece slides to the square where a power-up is made.
  Ease mergeMoveEaseType = Ease::InQuad;
  float mergeMoveDuration = 0.14f;
  Ref<SpriteView> GlowRenderer;
  Ref<SpriteView> GlowRenderer2;
  Calls<> CustomEvent;

 private:
  void ShowGlow(bool on);

  Callback<> startMoveAction;
  Callback<> swapAction;
};

// The trail of a piece that slides to the square where a power-up is made.
class DropCandyItemMergeAnimCompo final : public BaseAnimationComponent {
 public:
  static void Describe(Description<DropCandyItemMergeAnimCompo>& type);
  void RotateParticles(int degree);

  Ref<Animator> anim;
  std::vector<Ref<Particles>> PSsToRotate;
};

// The particles of a swap.
class DropCandyItemSwapParticleCompo final : public Component {
 public:
  static void Describe(Description<DropCandyItemSwapParticleCompo>& type);
  void Rotate(int degree);

  std::vector<Ref<Particles>> PSsToRotate;
};

// The particles of a piece that is destroyed.
class DropCandyItemColorParticleCompo final : public Component {
 public:
  static void Describe(Description<DropCandyItemColorParticleCompo>& type);
  // Plays the particles. If the piece is a candy, they are shards in its colour.
  void SetColor(DropItemType dropType);

  Ref<Particles> m_mainParticles;
  // One for each of the six colours, in the order of DropItemType.
  std::vector<std::shared_ptr<const Burst>> colorBursts;
};
