#pragma once

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class Match3CandySpines;
class Particles;

class HenBlockView final : public LayeredBlockView {};

// The hen is animated by a skeleton instead of clips. So this component raises the event OnHideBaseStart itself, when
// the skeleton's last animation has ended.
class HenAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<HenAnimationComponent>& type);

  // Starts the hen's last animation, and runs the action when it has ended.
  void RegisterHideBaseStartAction(Callback<> action);
  void PlayFinalSpineAniamtion();

  Ref<Match3CandySpines> SpineController;
};

// A hen. She loses her white feathers with the first hit and her down with the second. With the last hit she flies to
// the goal.
class HenBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<HenBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;

  // The particles for the first hit, the second and the last one. Their objects are inactive until then.
  Ref<Particles> ParticleObject1;
  Ref<Particles> ParticleObject2;
  Ref<Particles> ParticleObject3;

 private:
  HenAnimationComponent& Relay() const { return static_cast<HenAnimationComponent&>(*animationComponent); }
  GameObject& Skeleton() const;
};
