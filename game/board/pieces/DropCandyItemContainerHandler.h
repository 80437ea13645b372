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

// Relays the events of a container's main clips.
class DropCandyItemContainerAnimCompo final : public BaseAnimationComponent {
 public:
  static void Describe(Description<DropCandyItemContainerAnimCompo>& type);
  void RegisterStartFallAction(Callback<> action) { startFallEvent = std::move(action); }
  void OnStartFall() { Relay(startFallEvent); }
  void OnUseEnded() override { startFallEvent = nullptr; }

 private:
  Callback<> startFallEvent;
};

// The object of a container: it carries the piece and the obstacles of a square and moves them as one. A fall, a swap
// or a bump that is cut short by the next one jumps to its end and still calls back.
//
//   Container    falls; is turned towards a swap, whose clips are drawn for one direction
//     mover      the main clips
//       lander   the landing clips
//         content    is turned back; the piece and the obstacles hang here
class DropCandyItemContainerHandler final : public Component {
 public:
  using ShakeParam = DropCandyItemContainerShakeParam;

  static void Describe(Description<DropCandyItemContainerHandler>& type);

  void SetModel(ContainerModelPtr model) { containerItemModel = std::move(model); }
  // The object of that layer, or none.
  BoardCandyObstacleItemController* ObstacleControllerOf(const ObstacleModelPtr& obstacle) const;

  // Goes on along the fall curve where the last segment ended. `nearEnd` comes `fallAnimReleaseTime` after the start
  // and `matchCheck` 0.4 s after the end; both also when the object has gone by then.
  void AnimateTo(const Match3BoardGravityPath& path, Callback<> nearEnd, Callback<> onComplete, Callback<> matchCheck);
  // The landing of whatever lies on top; that of a piece, by the way it came.
  void AnimateFallStop();
  void AniamteDropFallStop(SquarePos from, SquarePos to);
  void AnimateItemPortalIn();
  void AnimateItemPortalOut();
  // To the shuffle's gathering point, and from there to a square.
  void AnimateItemShuffleOn(SquarePos position, Callback<> onComplete);
  void AnimateItemShuffleOff(SquarePos position, Callback<> onComplete);
  void AnimateItemSpawn(bool isGeneratorSpawn, bool isGeneratorType);
  void AnimateItemGeneratorSpawn();

  // The primary piece passes in front.
  void AnimatePrimarySwap(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSecondarySwap(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSwapUnavailable(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSwapParticles(SquarePos from, SquarePos to) { PlaySwapParticles(swapParticleItemTemplate, to - from); }
  void AnimateSingleSwapParticle(SquarePos from, SquarePos to) {
    PlaySwapParticles(singleSwapParticleItemTemplate, to - from);
  }

  // An object that is busy does not shake.
  void AnimateShakeAway(SquarePos effectPosition, SquarePos selfPosition, const ShakeParam& parameters,
                        Vec3 offset = {});
  void AnimateShakeClose(SquarePos effectPosition, SquarePos selfPosition, const ShakeParam& parameters,
                         Vec3 offset = {});
  void AnimateShakeRocketClose(SquarePos effectPosition, SquarePos selfPosition);
  void CancelMultiColorBoosterShakeClose(SquarePos selfPosition);
  void AnimateRocketShake(SquarePos pos, int diffCol, int diffRow);

  // The destroying animations are for a piece without obstacles; otherwise they only call back. A piece that a goal
  // still wants vanishes at once, since its copy flies.
  void AnimateDestroy(Callback<> nearEnd, Callback<> onComplete);
  void AnimatePowerUpDestroy(Callback<> nearEnd, Callback<> onComplete) { AnimateDestroy(nearEnd, onComplete); }
  void AnimateMultiColorBoosterDestroy(Callback<> nearEnd, Callback<> onComplete);
  void AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete);
  // Making a power-up is animated for any piece, also one under an obstacle.
  void AnimateCreatePowerUp(SquarePos from, SquarePos to, Callback<> onComplete);
  void AnimateSpawnPowerUp(SquarePos pos, bool isFast, Callback<> nearEnd, Callback<> onComplete);

  void AnimateIceObstacleLayerFallStop() { PlayFallStopAnimation("IceObstacleLayerFallStop"); }
  void AnimateIceObstacleLayerHint() { PlayFallStopAnimation("IceObstacleLayerHint"); }
  void AnimateIceObstacleLayerBreak() { PlayFallStopAnimation("IceObstacleLayerBreak"); }
  void AnimateWaterMelonFallStop() { PlayFallStopAnimation("WaterMelonFallStop"); }
  void AnimatePinkJellyClick() { PlayFallStopAnimation("PinkJellyClick"); }
  void AnimateBalloonPrimarySwap() { PlayAnimation("Swap"); }
  void ResetAnimation() { PlayFallStopAnimation("Idle"); }

  // Ends what runs, and turns the object upright.
  void PrepareAnimation();
  // False, with a log line, for a missing state.
  bool PlayAnimation(std::string_view name);
  void PlayFallStopAnimation(std::string_view name);
  // Ends what runs.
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
  // Distance over time, with a key at every quarter of a square up to `keyLimit`.
  std::shared_ptr<const Curve> fallCurve;
  int keyLimit = 80;
  // Seconds taken off every segment.
  float CustomSpeedIncrease = 0;
  float shuffleStartAnimTime = 0.5f;
  float shuffleEndAnimTime = 0.5f;
  // A flight waits for its squared length divided by this.
  float shuffleStartAnimDelayFactor = 100;
  float shuffleEndAnimDelayFactor = 100;

  bool isMoving = false;
  bool isSwapAnimPlaying = false;
  // The key at which the next segment begins; gravity sets it back when the container rests.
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

  // The running fall or shake.
  Tween currentSequence;
  AnimationFinisher finisher;
};
