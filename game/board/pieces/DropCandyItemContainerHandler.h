#pragma once

#include <initializer_list>
#include <memory>
#include <string_view>

#include "engine/objects/Ordered.h"
#include "game/board/core/animation/AnimationFinisher.h"
#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/core/gravity/Match3BoardGravityPath.h"
#include "game/board/pieces/DropCandyItemContainerModel.h"
#include "game/board/pieces/DropCandyItemContainerShakeParam.h"

class Animator;
class BoardCandyObstacleItemController;
class Curve;
class DropCandyItemContainerView;
class DropCandyItemController;
class Template;

// Turns the events of a container's main clips into callbacks.
class DropCandyItemContainerAnimCompo final : public BaseAnimationComponent {
 public:
  static void Describe(Description<DropCandyItemContainerAnimCompo>& type);
  void RegisterStartFallAction(Callback<> action) { startFallEvent = std::move(action); }
  void OnStartFall() { Relay(startFallEvent); }
  void OnUseEnded() override { startFallEvent = nullptr; }

 private:
  Callback<> startFallEvent;
};

// The object of a container. It holds the piece and the obstacles of a square, and moves them together. If a fall or a
// swap is cut short by the next one, it jumps to its end and still calls its callbacks.
//
//   Container    falls; is turned in the direction of a swap, because the clips are drawn for one direction
//     mover      is moved by the main clips (`anim`)
//       lander   is moved by the landing clips (`fallStopAnimator`)
//         content    is turned back; the parent of the piece and the obstacles
class DropCandyItemContainerHandler final : public Component {
 public:
  using ShakeParam = DropCandyItemContainerShakeParam;

  static void Describe(Description<DropCandyItemContainerHandler>& type);

  void SetModel(ContainerModelPtr model) { containerItemModel = std::move(model); }
  // Returns the object that shows this obstacle, or null.
  BoardCandyObstacleItemController* ObstacleControllerOf(const ObstacleModelPtr& obstacle) const;

  // Lets the container fall along `path`. If it was falling already, it keeps its speed. `nearEnd` is called
  // `fallAnimReleaseTime` after the start. `matchCheck` is called 0.4 seconds after the end, or at once if the fall is
  // cut short. Both are called even if the object is gone by then.
  void AnimateTo(const Match3BoardGravityPath& path, Callback<> nearEnd, Callback<> onComplete, Callback<> matchCheck);
  // Plays the landing of the top obstacle, or of the piece if there is no obstacle. The second function is for the
  // piece: its clip depends on the direction of the fall.
  void AnimateFallStop();
  void AniamteDropFallStop(SquarePos from, SquarePos to);
  void AnimateItemPortalIn();
  void AnimateItemPortalOut();
  // The first lets the content fly to the point where a shuffle gathers all pieces, the second from there to a square.
  void AnimateItemShuffleOn(SquarePos position, Callback<> onComplete);
  void AnimateItemShuffleOff(SquarePos position, Callback<> onComplete);
  void AnimateItemSpawn(bool isGeneratorSpawn, bool isGeneratorType);
  void AnimateItemGeneratorSpawn();

  // The first is for the piece that passes in front, the second for the one that passes behind it.
  void AnimatePrimarySwap(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSecondarySwap(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSwapUnavailable(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSwapParticles(SquarePos from, SquarePos to) { PlaySwapParticles(swapParticleItemTemplate, to - from); }
  void AnimateSingleSwapParticle(SquarePos from, SquarePos to) {
    PlaySwapParticles(singleSwapParticleItemTemplate, to - from);
  }

  // These functions push a container when a power-up explodes near it, or end such a push. They do nothing while the
  // container falls or is swapped.
  void AnimateShakeAway(SquarePos effectPosition, SquarePos selfPosition, const ShakeParam& parameters,
                        Vec3 offset = {});
  void AnimateShakeClose(SquarePos effectPosition, SquarePos selfPosition, const ShakeParam& parameters,
                         Vec3 offset = {});
  void AnimateShakeRocketClose(SquarePos effectPosition, SquarePos selfPosition);
  void CancelMultiColorBoosterShakeClose(SquarePos selfPosition);
  void AnimateRocketShake(SquarePos pos, int diffCol, int diffRow);

  // Plays how the piece is destroyed. If a goal still needs the piece, it disappears at once, because a copy of it
  // flies to the goal.
  // If the square has an obstacle or no piece, this function and the next three only call their callbacks.
  void AnimateDestroy(Callback<> nearEnd, Callback<> onComplete);
  void AnimatePowerUpDestroy(Callback<> nearEnd, Callback<> onComplete) { AnimateDestroy(nearEnd, onComplete); }
  void AnimateMultiColorBoosterDestroy(Callback<> nearEnd, Callback<> onComplete);
  void AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete);
  // These two animate how a power-up is made, even under an obstacle. The first lets a piece slide to the power-up's
  // square, the second lets the power-up appear.
  void AnimateCreatePowerUp(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSpawnPowerUp(SquarePos pos, bool isFast, Callback<> nearEnd, Callback<> onComplete);

  void AnimateIceObstacleLayerFallStop() { PlayFallStopAnimation("IceObstacleLayerFallStop"); }
  void AnimateIceObstacleLayerHint() { PlayFallStopAnimation("IceObstacleLayerHint"); }
  void AnimateIceObstacleLayerBreak() { PlayFallStopAnimation("IceObstacleLayerBreak"); }
  void AnimateWaterMelonFallStop() { PlayFallStopAnimation("WaterMelonFallStop"); }
  void AnimatePinkJellyClick() { PlayFallStopAnimation("PinkJellyClick"); }
  void AnimateBalloonPrimarySwap() { PlayAnimation("Swap"); }
  void ResetAnimation() { PlayFallStopAnimation("Idle"); }

  // Ends the running animation, which calls its callbacks. Then turns the object upright.
  void PrepareAnimation();
  // Returns false and logs an error if there is no such state.
  bool PlayAnimation(std::string_view name);
  void PlayFallStopAnimation(std::string_view name);
  // Ends the running animation, which calls its callbacks.
  void Clear();
  void OnUseEnded() override;

  ContainerModelPtr containerItemModel;
  Ref<DropCandyItemContainerView> containerItemView;
  Ref<DropCandyItemController> dropItemController;
  OrderedMap<ObstacleModelPtr, Ref<BoardCandyObstacleItemController>> obstacleItemControllers;
  Ref<GameObject> contentItemRoot;
  std::shared_ptr<const Template> swapParticleItemTemplate;
  std::shared_ptr<const Template> singleSwapParticleItemTemplate;
  Ref<DropCandyItemContainerAnimCompo> containerAnimCompo;
  Ref<Animator> anim;
  Ref<Animator> fallStopAnimator;
  float fallAnimReleaseTime = 0.075f;
  // Tells how far a container has fallen after which time. Up to the key number `keyLimit`, the keys are a quarter of a
  // square apart.
  std::shared_ptr<const Curve> fallCurve;
  int keyLimit = 80;
  // Each fall is shorter than on the curve by this many seconds.
  float CustomSpeedIncrease = 0;
  float shuffleStartAnimTime = 0.5f;
  float shuffleEndAnimTime = 0.5f;
  // These two delay the flights of a shuffle. A piece waits for its squared distance divided by this value, in seconds.
  float shuffleStartAnimDelayFactor = 100;
  float shuffleEndAnimDelayFactor = 100;

  bool isMoving = false;
  bool isSwapAnimPlaying = false;
  // The key of `fallCurve` at which the next fall begins. Gravity sets it to 0 when the container lies still.
  int lastCurveIndex = 0;
  SquarePos preFrom;
  SquarePos preTo;

 private:
  struct ShakeStep {
    Vec2 offset;
    float seconds;
    Ease ease;
  };

  DropCandyItemController* BareDrop() const;
  void AnimateObstacleFallStop(const ObstacleModelPtr& top);
  float KeyTime(int key) const;
  void PlaceAt(SquarePos position);
  void Turn(float degrees);
  void PlayMove(std::string_view state, SquarePos from, SquarePos to, float turn, AnimationFinisher::EndSteps steps);
  void PlaySwapParticles(const std::shared_ptr<const Template>& particles, SquarePos direction);
  void Shake(SquarePos selfPosition, std::initializer_list<ShakeStep> steps);
  void ShakeBy(SquarePos selfPosition, Vec2 push, const ShakeParam& parameters);

  // The fall, shake or flight that is running.
  Tween currentSequence;
  AnimationFinisher finisher;
};
