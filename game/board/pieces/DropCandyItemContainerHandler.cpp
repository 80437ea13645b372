/*
 * Moves and animates the container of one square: falls, swaps, shakes, shuffle flights, landings
 * and the start of destruction. Movement comes from tweens kept in `currentSequence` or from
 * animator clips started by PlayMove. Falls, flights and PlayMove clips first end whatever is
 * running, then give their end steps to `finisher`, so that the same clean-up serves a normal end
 * and an early one. The tweened shakes have no end steps and give way to anything that is running.
 * `lastCurveIndex` carries the speed from one fall to the next. Destruction and power-up effects
 * are passed on to the piece's controller, or answered at once if there is no piece to animate.
 */
#include "game/board/pieces/DropCandyItemContainerHandler.h"

#include <algorithm>

#include "engine/draw/Curve.h"
#include "engine/motion/Animator.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/drops/DropAnimComponents.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/core/helpers/SortingLayerUtils.h"

REGISTER(DropCandyItemContainerAnimCompo);
REGISTER(DropCandyItemContainerHandler);

namespace {

using Handler = DropCandyItemContainerHandler;

constexpr int kKeysPerRow = 4;
// A diagonal step is about 1.41 squares long, which is 5.7 quarters of a square, so it takes six
// keys instead of four.
constexpr int kKeysPerDiagonal = 6;
constexpr float kMatchCheckDelay = 0.4f;
constexpr float kRocketShakeFalloff = 2.5f;
constexpr float kShakeReturnTime = 0.25f;

Vec2 LocalPlaceOf(SquarePos position) { return MyBoardManager::Instance->SquarePositionToRealLocalPosition(position); }

// Marks this object as busy under `symbol`. The callers hand the lock to the finisher, which ties
// it to the animation that is running.
Lock HoldKey(const Handler& handler, std::string_view symbol) {
  return BoardAnimationTrackMaster::Instance->Hold(handler.Object(), symbol);
}

// Calls `callback` after `seconds` of game time, even if the animation is cut short. The timer belongs to the
// callback's owner.
void CallAfter(float seconds, const Callback<>& callback) {
  if (callback) Tween::After(Owner(callback.Life()), seconds, callback).SetScaled();
}

// Returns the angle from `drawnFor`, the direction for which a clip is drawn, to `direction`. Returns 0 unless
// `direction` leads to one of the four neighbours.
float TurnFor(SquarePos direction, SquarePos drawnFor = SquarePos::Right) {
  return direction.Magnitude() == 1 ? direction.Angle() - drawnFor.Angle() : 0;
}

// Returns a push in the direction of `away`. The longer `away` is, the weaker the push.
Vec2 PushAlong(Vec3 away, float falloff) {
  // The result has the length of `away` to the power of 1 - falloff. With a falloff of 2.5, a
  // distance of 1 gives 1 and a distance of 4 gives 0.125. A zero vector has no direction and
  // would divide by zero, so it gives no push.
  return away.Length() > 0 ? away.XY() / std::pow(away.Length(), falloff) : Vec2();
}

// Without a target manager, no goal wants the piece, and the callers choose the ordinary
// destruction.
bool IsWantedByGoal(const DropCandyItemController& drop) {
  return Match3MyTargetItemManager::Instance && Match3MyTargetItemManager::Instance->CanAdd(drop.model->type);
}

// Stands in for an animation that has nothing to show. Callers wait for both callbacks, so both
// must still run, `nearEnd` first.
void AnswerAtOnce(const Callback<>& nearEnd, const Callback<>& onComplete) {
  nearEnd();
  onComplete();
}

}  // namespace

void DropCandyItemContainerAnimCompo::Describe(Description<DropCandyItemContainerAnimCompo>& type) {
  type.Base<BaseAnimationComponent>().Call("OnStartFall", &DropCandyItemContainerAnimCompo::OnStartFall);
}

// These fields set the object up. None of them is reset in OnUseEnded, so a pooled object keeps
// them for its next use. The state that OnUseEnded resets is not listed here.
void Handler::Describe(Description<Handler>& type) {
  type.Field("contentItemRoot", &Handler::contentItemRoot)
      .Field("swapParticleItemTemplate", &Handler::swapParticleItemTemplate)
      .Field("singleSwapParticleItemTemplate", &Handler::singleSwapParticleItemTemplate)
      .Field("containerAnimCompo", &Handler::containerAnimCompo)
      .Field("anim", &Handler::anim)
      .Field("fallStopAnimator", &Handler::fallStopAnimator)
      .Field("fallAnimReleaseTime", &Handler::fallAnimReleaseTime)
      .Field("fallCurve", &Handler::fallCurve)
      .Field("keyLimit", &Handler::keyLimit)
      .Field("CustomSpeedIncrease", &Handler::CustomSpeedIncrease)
      .Field("shuffleStartAnimTime", &Handler::shuffleStartAnimTime)
      .Field("shuffleEndAnimTime", &Handler::shuffleEndAnimTime)
      .Field("shuffleStartAnimDelayFactor", &Handler::shuffleStartAnimDelayFactor)
      .Field("shuffleEndAnimDelayFactor", &Handler::shuffleEndAnimDelayFactor);
}

// Clears the state of one use before the object is used again. A leftover `lastCurveIndex` would
// start the next fall too fast, and a leftover `isMoving` or `isSwapAnimPlaying` would make
// AnimateRocketShake do nothing.
void Handler::OnUseEnded() {
  finisher.Forget();
  containerItemModel = nullptr;
  dropItemController = nullptr;
  obstacleItemControllers.clear();
  isMoving = isSwapAnimPlaying = false;
  lastCurveIndex = 0;
  preFrom = preTo = SquarePos::Self;
}

// The result is null in two cases: the obstacle has no entry, or its entry refers to no object.
BoardCandyObstacleItemController* Handler::ObstacleControllerOf(const ObstacleModelPtr& obstacle) const {
  const auto* const controller = obstacleItemControllers.Find(obstacle);
  return controller ? controller->Get() : nullptr;
}

// Returns the piece only if no obstacle shares the square with it. The destroy functions rely on
// this: a covered piece stays untouched, and they only answer their callbacks.
DropCandyItemController* Handler::BareDrop() const {
  const bool isBare = containerItemModel && containerItemModel->HasDropItem() && !containerItemModel->HasObstacleItem();
  return isBare ? dropItemController.Get() : nullptr;
}

void Handler::Clear() {
  // The tween is killed before the finisher is interrupted. The finisher's callbacks may start a
  // new animation, which a later Kill would stop. Shakes run without the finisher, so this line is
  // also what ends them.
  currentSequence.Kill();
  finisher.Interrupt();
  // Drops the action that PlayMove registered. Otherwise the end of an old clip could finish the
  // animation that follows it.
  containerAnimCompo->ClearAnimationActions();
}

void Handler::PrepareAnimation() {
  Clear();
  Turn(0);
}

bool Handler::PlayAnimation(std::string_view name) {
  if (!anim->HasState(name)) {
    Log::Error("Cant Play", Object().Name(), " Anim ", name);
    return false;
  }
  anim->SetEnabled(true);
  anim->Play(name);
  return true;
}

void Handler::PlayFallStopAnimation(std::string_view name) {
  fallStopAnimator->SetEnabled(true);
  fallStopAnimator->Play(name);
}

void Handler::PlaceAt(SquarePos position) { Object().SetLocalPosition(LocalPlaceOf(position)); }

// The content is turned back by the same angle. At 90 degrees the content gets -90, so the clips
// between the two move along the turned axes while the piece stays upright.
void Handler::Turn(float degrees) {
  Object().SetLocalAngle(degrees);
  contentItemRoot->SetLocalAngle(-degrees);
}

// A key beyond the end of the curve gives the time of the last key, so a very long fall cannot
// read past it. The curve needs at least one key, because the upper limit would otherwise be -1.
float Handler::KeyTime(int key) const { return (*fallCurve)[std::clamp(key, 0, fallCurve->Count() - 1)].time; }

void Handler::AnimateTo(const Match3BoardGravityPath& path, Callback<> nearEnd, Callback<> onComplete,
                        Callback<> matchCheck) {
  // This must come before the new values are stored. It ends a fall that is still running, and the
  // `stop` of that fall places the object at the old `preTo` and sets `isMoving` to false.
  PrepareAnimation();
  preFrom = path.start;
  preTo = path.end;
  isMoving = true;
  const int rows = std::abs(path.end.SquareRow - path.start.SquareRow);
  const int keys = rows * (path.start.SquareCol == path.end.SquareCol ? kKeysPerRow : kKeysPerDiagonal);
  // Continues on the curve where the last fall ended. After a straight fall of two rows from key
  // 0, `lastCurveIndex` is 8, so a fall of one more row uses keys 8 to 12. Near the limit the
  // start is moved back: with a limit of 80 and a last key of 80, one row uses keys 76 to 80
  // again, which keeps the speed from growing further.
  const int startKey = std::max(0, std::min(lastCurveIndex, keyLimit - keys));
  lastCurveIndex = startKey + keys;
  const float startTime = KeyTime(startKey);
  const float endTime = KeyTime(lastCurveIndex);

  // A fall that is cut short runs the check at once, but its timer still fires later. Both call
  // this one wrapper, so that the match check is not repeated.
  const Callback<> checkOnce(Owner(matchCheck.Life()), AfterAll(1, matchCheck));
  // Shared between the end of the tween and the finisher's step, which both run after this
  // function has returned.
  const auto hasArrived = std::make_shared<bool>(false);
  const auto checkIfCutShort = [hasArrived, checkOnce] {
    if (!*hasArrived) checkOnce();
  };
  // Reads `preTo` when it runs, not when it is created. So `preTo` must not change while a fall is
  // running.
  const auto stop = [this] {
    currentSequence.Kill();
    isMoving = false;
    PlaceAt(preTo);
  };
  finisher.Begin({.nearEnd = {this, checkIfCutShort},
                  .key = HoldKey(*this, Concat("AnimateTo", path.start, path.end)),
                  .tidy = {this, stop},
                  .onComplete = std::move(onComplete)});
  // The caller's `nearEnd` runs on its own timer and not in the finisher, whose `nearEnd` step is
  // used for the match check. Cutting the fall short therefore does not bring it forward.
  CallAfter(fallAnimReleaseTime, nearEnd);
  CallAfter(endTime - startTime + kMatchCheckDelay, checkOnce);

  // Turns a time on the curve into a place on the path. The distance fallen since `startTime` is
  // taken as a share of the distance between both ends, so the object arrives exactly at `to`,
  // even on a diagonal whose length is not a whole number of keys.
  const auto show = [this, from = LocalPlaceOf(path.start), to = LocalPlaceOf(path.end), top = fallCurve->At(startTime),
                     bottom = fallCurve->At(endTime)](float time) {
    Object().SetLocalPosition(Lerp(from, to, InverseLerp(top, bottom, fallCurve->At(time))));
  };
  // The ease is linear because the curve already contains the acceleration. `CustomSpeedIncrease`
  // shortens only the duration: the tween still runs through all times from `startTime` to
  // `endTime`, but faster.
  currentSequence = Tween::Value(this, startTime, endTime, endTime - startTime - CustomSpeedIncrease, show)
                        .SetEase(Ease::Linear)
                        .OnComplete([this, hasArrived] {
                          *hasArrived = true;
                          // The flag must be set before Finish. Otherwise the finisher's step
                          // would take this normal end for a fall cut short, and would check for
                          // matches without the delay.
                          finisher.Finish();
                        });
}

void Handler::AnimateFallStop() {
  if (!containerItemModel) return;
  // An obstacle decides the landing even if there is a piece below it, so the sounds further down
  // are played only for a piece without an obstacle.
  if (containerItemModel->HasObstacleItem()) return AnimateObstacleFallStop(containerItemModel->priorObstacle);
  if (!containerItemModel->HasDropItem()) return;
  using enum Match3BoardSoundEnums;
  const DropItemType type = containerItemModel->dropItemModel->type;
  if (type == DropItemType::BlueCup) CandyAudioPoolManager::Play(BlueCupFallAudio);
  if (type == DropItemType::Penguin) CandyAudioPoolManager::Play(PenguinFallAudio);
  if (type == DropItemType::LeafAndTeddy) CandyAudioPoolManager::Play(LeafAndTeddyFallAudio);
  // Uses the start and end of the latest AnimateTo, so the clip leans the way the container last
  // fell.
  AniamteDropFallStop(preFrom, preTo);
}

void Handler::AnimateObstacleFallStop(const ObstacleModelPtr& top) {
  using enum ObstacleItemType;
  using Obstacle = BoardCandyObstacleItemController;
  if (!top) return;
  // Skips the reaction if the obstacle has no object. The clips of the container itself, such as
  // the one for ice, do not go through here and play anyway.
  const auto play = [obstacle = ObstacleControllerOf(top)](auto reaction) {
    if (obstacle) reaction(*obstacle);
  };
  // Compares the base types of both sides, so naming one member of a family matches all obstacles
  // with the same base type.
  const auto isOf = [type = top->type](ObstacleItemType family) {
    using BoardCandyObstacleItemTypeExtension::GetBaseItemObstacleType;
    return GetBaseItemObstacleType(type) == GetBaseItemObstacleType(family);
  };
  if (isOf(IceObstacleLayer1)) return AnimateIceObstacleLayerFallStop();
  if (isOf(WaterMelon1)) {
    // Two animations run together here: the landing clip moves the whole container, while the
    // obstacle plays its own click.
    AnimateWaterMelonFallStop();
    return play(std::mem_fn(&Obstacle::AnimateClick));
  }
  if (top->type == CoinObstacle || isOf(WhiteCream1) || isOf(YellowCream1)) {
    return play(std::mem_fn(&Obstacle::AnimateCreamFallStop));
  }
  if (isOf(Tshirt1)) return play(std::mem_fn(&Obstacle::AnimateTshirtFallStop));
  if (isOf(MoneyBankObstacle)) return play(std::mem_fn(&Obstacle::AnimateMoneyBankFallStop));
  play(std::mem_fn(&Obstacle::AnimateDropStop));
}

void Handler::AniamteDropFallStop(SquarePos from, SquarePos to) {
  const DropItemType type = dropItemController ? dropItemController->model->type : DropItemType::None;
  // This piece's own animation is reset, and then it lands with the container's clip like an
  // ordinary piece. The two types below play their own landing instead, and the container's clip
  // is left out.
  if (type == DropItemType::BlueCup) dropItemController->ResetAnimation();
  if (type == DropItemType::Penguin || type == DropItemType::LeafAndTeddy) {
    return dropItemController->PlayDropFallAnimation();
  }
  // A fall from column 3 to column 2 gives -1 and plays the left clip. Only the sign counts.
  const int side = to.SquareCol - from.SquareCol;
  PlayFallStopAnimation(side == 0 ? "DropFallStop" : side < 0 ? "DropFallStopLeft" : "DropFallStopRight");
}

void Handler::AnimateItemPortalIn() {
  // Leaves room for one more row below `keyLimit`. The times are read from the curve at the
  // current fall speed, and the container shrinks within the first half of a row. With key 8, that
  // is the time from key 8 to key 10. The tween is not kept in `currentSequence`, so Clear does
  // not end it and it can run beside a fall.
  const int key = std::min(keyLimit - kKeysPerRow, lastCurveIndex);
  Object().SetLocalScale(1);
  Tween::Scale(Object(), 0, KeyTime(key + kKeysPerRow / 2) - KeyTime(key));
}

void Handler::AnimateItemPortalOut() {
  const int key = std::min(keyLimit - kKeysPerRow, lastCurveIndex);
  Object().SetLocalScale(0);
  // Stays hidden for the first quarter of a row and grows during the other three. With key 8, it
  // waits from key 8 to key 9 and has its full size at key 12.
  Tween::Scale(Object(), 1, KeyTime(key + kKeysPerRow) - KeyTime(key + 1)).SetDelay(KeyTime(key + 1) - KeyTime(key));
}

void Handler::AnimateItemShuffleOn(SquarePos /*position*/, Callback<> onComplete) {
  PrepareAnimation();
  const Vec3 point = MyBoardRearrangeController::Instance->dropItemTweenTarget;
  const Vec2 way = (point - Object().Position()).XY();
  const auto vanish = [this] {
    currentSequence.Kill();
    Object().SetActive(false);
  };
  finisher.Begin({.tidy = {this, vanish}, .onComplete = std::move(onComplete)});
  // The delay grows with the square of the distance, so near pieces leave first. A piece 3 units
  // across and 4 units down from the point waits 25 / 100 = 0.25 seconds with the default factor.
  currentSequence = Tween::Move(Object(), point, shuffleStartAnimTime)
                        .SetEase(Ease::Linear)
                        .SetDelay(way.Dot(way) / shuffleStartAnimDelayFactor)
                        .OnStart(Callback<>(dropItemController, &DropCandyItemController::AnimateToRearrangeStart))
                        .OnComplete([this] { finisher.Finish(); });
}

void Handler::AnimateItemShuffleOff(SquarePos position, Callback<> onComplete) {
  PrepareAnimation();
  // The object must be at the gathering point before `way` is computed, because `way` is measured
  // from its current local position and sets the delay.
  Object().SetPosition(MyBoardRearrangeController::Instance->dropItemTweenTarget);
  const Vec2 way = LocalPlaceOf(position) - Object().LocalPosition().XY();
  if (dropItemController) dropItemController->Object().SetActive(false);
  const Callback<> appear(dropItemController, [drop = dropItemController] {
    // A piece that is already visible is left alone, so a second call does not restart its
    // animation.
    if (drop->Object().IsActive()) return;
    drop->Object().SetActive(true);
    drop->AnimateToRearrangeEnd();
  });
  const auto arrive = [this, position] {
    currentSequence.Kill();
    PlaceAt(position);
  };
  finisher.Begin({.startFall = appear,
                  .key = HoldKey(*this, "AnimateItemShuffleOff"),
                  .tidy = {this, arrive},
                  .onComplete = std::move(onComplete)});
  currentSequence = Tween::MoveLocal(Object(), LocalPlaceOf(position), shuffleEndAnimTime)
                        .SetEase(Ease::Linear)
                        .SetDelay(way.Dot(way) / shuffleEndAnimDelayFactor)
                        .OnStart([this] { finisher.StartFall(); })
                        .OnComplete([this] { finisher.Finish(); });
}

void Handler::AnimateItemSpawn(bool isGeneratorSpawn, bool isGeneratorType) {
  // Both flags are needed for the container's generator clip. In all other cases the piece plays
  // its own birth, and a piece under an obstacle appears without one.
  if (isGeneratorSpawn && isGeneratorType) return AnimateItemGeneratorSpawn();
  if (DropCandyItemController* const drop = BareDrop()) drop->AnimateToBorn(isGeneratorSpawn);
}

void Handler::AnimateItemGeneratorSpawn() {
  PrepareAnimation();
  PlayAnimation("GeneratorSpawn");
}

// Plays one of the container's main clips. It begins on the square `from` and leaves the object on `to`.
void Handler::PlayMove(std::string_view state, SquarePos from, SquarePos to, float turn,
                       AnimationFinisher::EndSteps steps) {
  // Wraps the caller's clean-up in the common one. The clip moves only the inner object, so at the
  // end the container itself is set on `to` and the inner object goes back to rest with "Idle".
  // Without both steps the piece would jump back or be shifted twice.
  steps.tidy = {this, [this, to, rest = std::move(steps.tidy)] {
                  isSwapAnimPlaying = false;
                  PlaceAt(to);
                  Turn(0);
                  PlayAnimation("Idle");
                  rest();
                }};
  finisher.Begin(std::move(steps));
  PlaceAt(from);
  Turn(turn);
  // Stop a landing clip that is still running. Otherwise its squash would be turned with the object.
  ResetAnimation();
  containerAnimCompo->RegisterAnimationCompleteAction({this, [this] { finisher.Finish(); }});
  // A clip that does not exist never reports its end. The finisher is then run by a timer of zero
  // seconds, so the callbacks still come and the caller does not wait forever.
  if (!PlayAnimation(state)) finisher.After(this, 0, &AnimationFinisher::Finish);
}

void Handler::AnimatePrimarySwap(SquarePos from, SquarePos to, Callback<> onComplete) {
  PrepareAnimation();
  // Set after PrepareAnimation, because the clean-up of an interrupted swap sets it to false.
  isSwapAnimPlaying = true;
  // The old layers are saved after PrepareAnimation has ended any earlier swap. Saved sooner, they
  // could already be the swap layer, and the piece would stay in front for good. Restoring them in
  // `tidy` covers a swap that is cut short as well.
  const auto restoreLayers = [layers = SortingLayerUtils::ChangeAllLayerNames(Object(), "Match3.Swap")] {
    SortingLayerUtils::ApplyPreviousLayers(layers);
  };
  PlayMove("SwapPrimary", from, to, TurnFor(to - from),
           {.key = HoldKey(*this, "AnimatePrimarySwap"), .tidy = {this, restoreLayers}, .onComplete = onComplete});
}

void Handler::AnimateSecondarySwap(SquarePos from, SquarePos to, Callback<> onComplete) {
  PrepareAnimation();
  isSwapAnimPlaying = true;
  // This clip is drawn for a move to the left, since the second piece moves against the first. If
  // the first goes right, both turns are 0. If the first goes left, both containers are turned by
  // half a circle.
  PlayMove("SwapSecondary", from, to, TurnFor(to - from, SquarePos::Left),
           {.key = HoldKey(*this, Concat("AnimateSecondarySwap", from, to)), .onComplete = onComplete});
}

void Handler::AnimateSwapUnavailable(SquarePos from, SquarePos to, Callback<> onComplete) {
  PrepareAnimation();
  // Begins and ends on `from`. The square `to` only gives the direction of the bump.
  PlayMove("SwapUnavailable", from, from, TurnFor(to - from),
           {.key = HoldKey(*this, "AnimateSwapUnavailable"), .onComplete = onComplete});
}

void Handler::AnimateRocketShake(SquarePos pos, int diffCol, int diffRow) {
  if (isMoving || isSwapAnimPlaying) return;
  PrepareAnimation();
  // The row decides first, and the column counts only if `diffRow` is 0. A `diffCol` of 0 or less
  // then means left. For example, a `diffCol` of 2 with a `diffRow` of -1 gives down.
  const SquarePos away = diffRow > 0   ? SquarePos::Up
                         : diffRow < 0 ? SquarePos::Down
                         : diffCol < 1 ? SquarePos::Left
                                       : SquarePos::Right;
  PlayMove("RocketShake", pos, pos, TurnFor(away, SquarePos::Up), {});
}

void Handler::PlaySwapParticles(const TemplatePtr& particles, SquarePos direction) {
  const float turn = TurnFor(direction);
  GameObject* const effect = BoardEffects::Play(particles, Object().Position(), turn);
  if (auto* const glitter = effect ? effect->Get<DropCandyItemSwapParticleCompo>() : nullptr) {
    // Rounded and not cut off, because an angle such as 89.99 would otherwise become 89.
    glitter->Rotate(int(std::lround(-turn)));
  }
}

void Handler::Shake(SquarePos selfPosition, std::initializer_list<ShakeStep> steps) {
  // A shake never replaces a running animation, not even another shake. It is simply dropped, so
  // no callback may depend on it.
  if (finisher.IsRunning() || currentSequence.IsRunning()) return;
  PlaceAt(selfPosition);
  currentSequence = Tween::Sequence(this);
  for (const auto& [offset, seconds, ease] : steps) {
    // Each offset is measured from the square and not from the step before. An empty last offset
    // therefore brings the container back to its place.
    currentSequence.Append(Tween::MoveLocal(Object(), LocalPlaceOf(selfPosition) + offset, seconds).SetEase(ease));
  }
}

void Handler::ShakeBy(SquarePos selfPosition, Vec2 push, const ShakeParam& parameters) {
  Shake(selfPosition, {{push / parameters.diffParameter2, parameters.easeTime1, parameters.easeType1},
                       {{}, parameters.easeTime2, parameters.easeType2}});
}

void Handler::AnimateShakeAway(SquarePos effectPosition, SquarePos selfPosition, const ShakeParam& parameters,
                               Vec3 offset) {
  // Subtracting `offset` here and adding it in AnimateShakeClose has the same effect: both move
  // the centre of the effect by `offset`.
  const Vec3 away = (selfPosition - effectPosition).ToVector3() - offset;
  ShakeBy(selfPosition, PushAlong(away, parameters.diffParameter1), parameters);
}

void Handler::AnimateShakeClose(SquarePos effectPosition, SquarePos selfPosition, const ShakeParam& parameters,
                                Vec3 offset) {
  const Vec3 towards = (effectPosition - selfPosition).ToVector3() + offset;
  ShakeBy(selfPosition, PushAlong(towards, parameters.diffParameter1), parameters);
}

void Handler::AnimateShakeRocketClose(SquarePos effectPosition, SquarePos selfPosition) {
  // Points away from the rocket, so the negative steps below pull the container closer. At a
  // distance of one square it swings 1/15 towards the rocket, 1/18 away and 1/25 towards it again,
  // and is back after 0.75 seconds in all.
  const Vec2 push = PushAlong((selfPosition - effectPosition).ToVector3(), kRocketShakeFalloff);
  Shake(selfPosition, {{-push / 15, 0.25f, Ease::OutBack},
                       {push / 18, 0.2f, Ease::OutBack},
                       {-push / 25, 0.15f, Ease::OutBack},
                       {{}, 0.15f, Ease::InSine}});
}

void Handler::CancelMultiColorBoosterShakeClose(SquarePos selfPosition) {
  // Falls, flights and clips run with the finisher, so a tween without it belongs to a shake. The
  // way back is stored as the current tween too, and a new shake is refused until it has ended.
  if (finisher.IsRunning() || !currentSequence.IsRunning()) return;
  currentSequence.Kill();
  currentSequence = Tween::MoveLocal(Object(), LocalPlaceOf(selfPosition), kShakeReturnTime).SetEase(Ease::Linear);
}

void Handler::AnimateDestroy(Callback<> nearEnd, Callback<> onComplete) {
  DropCandyItemController* const drop = BareDrop();
  if (!drop) return AnswerAtOnce(nearEnd, onComplete);
  IsWantedByGoal(*drop) ? drop->DestroyItImmidiately(nearEnd, onComplete)
                        : drop->AnimateToDestroy(true, nearEnd, onComplete);
}

void Handler::AnimateMultiColorBoosterDestroy(Callback<> nearEnd, Callback<> onComplete) {
  DropCandyItemController* const drop = BareDrop();
  drop ? drop->AnimateMultiColorBoosterDestroyStop(nearEnd, onComplete) : AnswerAtOnce(nearEnd, onComplete);
}

void Handler::AnimatePinkFruitDestroy(Callback<> nearEnd, Callback<GameObject&> onStartTween, Callback<> onComplete) {
  DropCandyItemController* const drop = BareDrop();
  if (!drop) return AnswerAtOnce(nearEnd, onComplete);
  // `onStartTween` is passed on only if a goal wants the piece. In the other cases it is not
  // called, so a caller must not wait for it.
  IsWantedByGoal(*drop) ? drop->AnimatePinkFruitDestroy(nearEnd, onStartTween, onComplete)
                        : drop->AnimateToDestroy(false, nearEnd, onComplete);
}

void Handler::AnimateCreatePowerUp(SquarePos from, SquarePos to, Callback<> onComplete) {
  // Asks for the piece directly and not through BareDrop, because an obstacle on the square must
  // not suppress this animation.
  dropItemController ? dropItemController->AnimateToGeneratePowerBoost(from, to, onComplete) : onComplete();
}

void Handler::AnimateSpawnPowerUp(SquarePos pos, bool isFast, Callback<> nearEnd, Callback<> onComplete) {
  dropItemController ? dropItemController->AnimateToSpawnPowerBoost(pos, isFast, nearEnd, onComplete)
                     : AnswerAtOnce(nearEnd, onComplete);
}
