#pragma once

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class Match3CandySpines;
class Particles;

class HenBlockView final : public LayeredBlockView {};

// The hen has a skeleton in place of clips: the end of its last animation stands for the hide-base event.
class HenAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<HenAnimationComponent>& type);

  // Takes the action, and starts the hen's last animation.
  void RegisterHideBaseStartAction(Callback<> action);
  void PlayFinalSpineAniamtion();

  Ref<Match3CandySpines> SpineController;
};

// Loses her white feathers to the first hit and her down to the second; with the last she flies to the goal.
class HenBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<HenBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;

  // Feathers, down and the last burst; each is switched on when its turn comes.
  Ref<Particles> ParticleObject1;
  Ref<Particles> ParticleObject2;
  Ref<Particles> ParticleObject3;

 private:
  HenAnimationComponent& Relay() const { return static_cast<HenAnimationComponent&>(*animationComponent); }
  GameObject& Skeleton() const;
};
