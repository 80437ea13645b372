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

// Relays the events of a clip that lets a square refill before it ends.
class DropCandyItemDestroyAnimCompo : public BaseAnimationComponent {
 public:
  static void Describe(Description<DropCandyItemDestroyAnimCompo>& type);

  void RegisterStartFallAction(Callback<> action) { startFallAction = std::move(action); }
  void OnStartFall() { Relay(startFallAction); }
  void ClearAnimationActions() override;

 private:
  Callback<> startFallAction;
};

// Relays the events of a piece's clips.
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

  // The slide into a power-up.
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

// The trail of a piece that slides into a power-up.
class DropCandyItemMergeAnimCompo final : public BaseAnimationComponent {
 public:
  static void Describe(Description<DropCandyItemMergeAnimCompo>& type);
  void RotateParticles(int degree);

  Ref<Animator> anim;
  std::vector<Ref<Particles>> PSsToRotate;
};

// The glitter of a swap.
class DropCandyItemSwapParticleCompo final : public Component {
 public:
  static void Describe(Description<DropCandyItemSwapParticleCompo>& type);
  void Rotate(int degree);

  std::vector<Ref<Particles>> PSsToRotate;
};

// The burst of a breaking piece.
class DropCandyItemColorParticleCompo final : public Component {
 public:
  static void Describe(Description<DropCandyItemColorParticleCompo>& type);
  // Plays it, for a candy with the shards of its colour.
  void SetColor(DropItemType dropType);

  Ref<Particles> m_mainParticles;
  // For the colours 1 to 6.
  std::vector<std::shared_ptr<const Burst>> colorBursts;
};
