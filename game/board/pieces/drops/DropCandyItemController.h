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

// The object of a piece, below its container's object. Only one animation runs at a time. When another one begins, the
// first jumps to its end and still calls its callbacks. The clips are drawn for one direction: for others the object is
// turned, and the view turns the sprites back.
class DropCandyItemController : public Component {
 public:
  static void Describe(Description<DropCandyItemController>& type);

  void SetDrop(DropModelPtr dropModel);

  // These five are about ladybugs, which sit only on plain candies (SimpleColorsDropController).
  virtual Vec3 GetBugPos() { return {}; }
  virtual void TurnOnBug() {}
  virtual void TurnOffBug() {}
  virtual bool IsChoosenForLadyBugTarget() const { return false; }
  virtual bool IsLadyBugOn() const { return false; }
  // Called when the piece has landed, for the kinds with a landing animation of their own.
  virtual void PlayDropFallAnimation() {}
  // Called when the player touches the piece's square and no obstacle covers it.
  virtual void OnMouseDown();
  // Destroys a fruit that a goal needs. `onStartTween` gets the object from whose position a copy flies to the goal.
  virtual void AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete);

  // Ends the running animation, which calls its callbacks. Then resets the object's position, angle and scale.
  void PrepareAnimation();
  // Returns false if there is no such state.
  bool PlayAnimation(std::string_view name);
  void ResetAnimation();
  void FreezeAnimation();
  // Plays the idle animation again if FreezeAnimation has stopped it. Does nothing if this function has already done so
  // in the last 2 seconds.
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
  // Lets the piece slide from its square to the one where a power-up is made.
  void AnimateToGeneratePowerBoost(SquarePos from, SquarePos to, Callback<> onComplete);

  // Hides the piece at once, because a copy of it flies to a goal.
  void DestroyItImmidiately(Callback<> nearEnd, Callback<> onComplete);
  void AnimateToDestroy(bool enableParticles, Callback<> nearEnd, Callback<> onComplete);
  // `diffCol` and `diffRow` say how many columns and rows the piece is away from the rocket.
  void AnimateRocketDestroy(int diffCol, int diffRow, Callback<> nearEnd, Callback<> onComplete);
  // `stage` is the ring around the bomb in which the piece lies, from 1 to 4. Without `destroy` the piece only shakes.
  void AnimateBombStagesDestroy(int stage, bool destroy, SquarePos bombPosition, SquarePos position, Callback<> nearEnd,
                                Callback<> onComplete);
  // A multi-colour booster has chosen the piece: the first function lets it glow, the second destroys it.
  void AnimateMultiColorBoosterDestroyIdle();
  void AnimateMultiColorBoosterDestroyStop(Callback<> nearEnd, Callback<> onComplete);
  // For a piece that is destroyed because two multi-colour boosters were combined.
  void AnimateMultiColorBoosterDestroy(SquarePos comboPosition, SquarePos position, Callback<> nearEnd,
                                       Callback<> onComplete);
  // Reports the destroyed piece to the live events and plays its particles. Then raises DropDestroyedCalled.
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
  // Ends the running animation, then plays a state that calls nothing at its end.
  void Show(std::string_view state);
  // Plays a state. Its event OnStartFall runs the step `nearEnd`, and OnAnimationComplete runs the others. If there is
  // no such state, returns false, and all steps run in the next frame. Call PrepareAnimation before.
  bool PlayTracked(std::string_view state, AnimationFinisher::EndSteps steps);
  // Returns a lock that keeps the board busy until it is released.
  Lock HoldKey(std::string_view symbol) const;
  // Turns the object, but keeps its sprites upright.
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
