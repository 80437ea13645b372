#pragma once

#include <memory>
#include <string_view>

#include "engine/objects/Calls.h"
#include "game/board/core/animation/AnimationFinisher.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"
#include "game/board/pieces/drops/DropCandyItemModel.h"

class Animator;
class DropCandyItemAnimCompo;
class DropCandyItemView;
class Template;

// The object of a piece, below its container. One animation runs at a time; the next one finishes it, so its callbacks
// come in any case. Clips are drawn for one direction: the object is turned, and the view turns the pictures back.
class DropCandyItemController : public Component {
 public:
  static void Describe(Description<DropCandyItemController>& type);

  void SetDrop(DropModelPtr dropModel);

  // Only plain candies carry ladybugs.
  virtual Vec3 GetBugPos() { return {}; }
  virtual void TurnOnBug() {}
  virtual void TurnOffBug() {}
  virtual bool IsChoosenForLadyBugTarget() const { return false; }
  virtual bool IsLadyBugOn() const { return false; }
  // For the kinds that land in a way of their own.
  virtual void PlayDropFallAnimation() {}
  // A finger has come down on its square, which no obstacle covers.
  virtual void OnMouseDown();
  // A fruit that a goal wants hops out of its jelly, and hands `onStartTween` the object from which its copy flies.
  virtual void AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete);

  // Finishes what runs, and puts the object back in its place.
  void PrepareAnimation();
  // False for a missing state.
  bool PlayAnimation(std::string_view name);
  void ResetAnimation();
  void FreezeAnimation();
  // Only out of a freeze.
  void ContinueIdle();
  void Clear();
  void OnUseEnded() override;

  void AnimateToHintTap() { Show("TipTap"); }
  void AnimateToHintSecondary() { Show("TipSecondary"); }
  void AnimateToHintPrimary(SquarePos from, SquarePos to);
  void AnimateToRearrangeStart() { Show("ShuffleStart"); }
  void AnimateToRearrangeEnd() { Show("ShuffleEnd"); }
  void AnimateToBorn(bool isGeneratorSpawn);
  void AnimateToSpawnPowerBoost(SquarePos pos, bool isFast, Callback<> nearEnd, Callback<> onComplete);
  // Slides from its square into the one where a power-up is born.
  void AnimateToGeneratePowerBoost(SquarePos from, SquarePos to, Callback<> onComplete);

  // For a piece whose copy flies to a goal.
  void DestroyItImmidiately(Callback<> nearEnd, Callback<> onComplete);
  void AnimateToDestroy(bool enableParticles, Callback<> nearEnd, Callback<> onComplete);
  // The differences are the piece's column and row minus the rocket's.
  void AnimateRocketDestroy(int diffCol, int diffRow, Callback<> nearEnd, Callback<> onComplete);
  // `stage` is the ring, from 1 to 4. Without `destroy` the piece only shakes.
  void AnimateBombStagesDestroy(int stage, bool destroy, SquarePos bombPosition, SquarePos position, Callback<> nearEnd,
                                Callback<> onComplete);
  // Chosen by a multi-colour booster, it glows until Stop destroys it.
  void AnimateMultiColorBoosterDestroyIdle();
  void AnimateMultiColorBoosterDestroyStop(Callback<> nearEnd, Callback<> onComplete);
  // Swept away by two multi-colour boosters.
  void AnimateMultiColorBoosterDestroy(SquarePos comboPosition, SquarePos position, Callback<> nearEnd,
                                       Callback<> onComplete);
  // Tells the live events, shows the burst and raises DropDestroyedCalled.
  void DropTypeDestroyed();

  Ref<DropCandyItemView> view;
  DropModelPtr model;
  Ref<Animator> animator;
  Ref<DropCandyItemAnimCompo> animationComponent;
  std::shared_ptr<const Template> dropDestroyParticle;
  std::shared_ptr<const Template> dropMultiColorBoosterDestroyParticle;
  std::shared_ptr<const Template> dropMergeParticle;
  Calls<> DropDestroyedCalled;

 protected:
  // A state that nobody waits for.
  void Show(std::string_view state);
  // After PrepareAnimation: plays a state whose events "OnStartFall" and "OnAnimationComplete" settle the debts. A
  // missing one finishes in the next frame.
  bool PlayTracked(std::string_view state, AnimationFinisher::EndSteps steps);
  // A busy key of this object.
  Lock HoldKey(std::string_view symbol) const;
  // Turns the object, and its pictures back.
  void Turn(float degrees);

  AnimationFinisher finisher;

 private:
  void PlayDestroy(std::string_view state, std::string_view symbol, float turn, Callback<> nearEnd,
                   Callback<> onComplete);
  Routine PlayIdleWithBreak();
  void ReleaseGlow();
  bool IsBalloon() const;

  bool isWaiting = false;
  Lease<Animator> activeMultiColorBoosterDestroyParticleAnimator;
};
