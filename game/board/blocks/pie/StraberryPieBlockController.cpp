/*
 * Plays the pie's clips by durability and, at the end, throws a booster onto a square chosen
 * beforehand. AnimateDestroy picks and locks that square, starts the last clip and registers a
 * callback for each of its events. The release event leads to OnMultiColorBoosterRelease, whose
 * flight ends in CreateMultiColorBooster, and only after that landing does the removal finish. The
 * square's lock is taken and given back under the same TargetLabel.
 */
#include "game/board/blocks/pie/StraberryPieBlockController.h"

#include <cmath>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/BlockThrow.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/core/services/DebugClass.h"

REGISTER(StraberryPieBlockView);
REGISTER(StraberryPieBlockAnimationComponent);
REGISTER(StraberryPieBlockController);

namespace {

constexpr float kDecreaseSeconds = 0.2f;
constexpr float kLandingSeconds = 0.5f;
// The booster's flight time and the height of its arc grow roughly with the cube root of the distance. This is the
// exponent.
constexpr float kReachPower = 0.33f;
constexpr float kFlattening = 0.25f;
constexpr float kRiseShare = 0.66f;
constexpr float kSinkShare = 0.33f;

BlockThrow::Flight FlightOf(Vec3 from, SquarePos target, const StraberryPieBlockAnimationComponent& timing) {
  const Vec2 offset = Vec2(from.x, from.y) - MyBoardManager::Instance->SquarePositionToRealGlobalPosition(target);
  // A distance of 8 gives a reach of about 2. At the default speed of 5 the flight then takes
  // about 0.4 s, with a height of about 0.5, a rise of 0.26 s and a sinking of 0.13 s. A distance
  // of 1 gives 0.2 s and a height of 0.75. The speed must not be 0.
  const float reach = std::pow(offset.Length(), kReachPower);
  const float seconds = reach / timing.MultiColorBoosterTweenBaseSpeed;
  // The offset points from the target to the start, so a positive y means that the target lies
  // lower.
  const bool downwards = offset.y > 0;
  return {.seconds = seconds,
          .xEase = downwards ? timing.xMirrorEaseType : timing.xEaseType,
          .yEase = downwards ? timing.yMirrorEaseType : timing.yEaseType,
          .height = 1 - kFlattening * reach,
          .riseSeconds = seconds * kRiseShare,
          .sinkSeconds = seconds * kSinkShare};
}

}  // namespace

void StraberryPieBlockAnimationComponent::Describe(Description<StraberryPieBlockAnimationComponent>& type) {
  using Self = StraberryPieBlockAnimationComponent;
  type.Base<BlockAnimationComponent>()
      .Field("MultiColorBoosterTweenBaseSpeed", &Self::MultiColorBoosterTweenBaseSpeed)
      .Field("xEaseType", &Self::xEaseType)
      .Field("yEaseType", &Self::yEaseType)
      .Field("xMirrorEaseType", &Self::xMirrorEaseType)
      .Field("yMirrorEaseType", &Self::yMirrorEaseType)
      .Call("OnMultiColorBoosterRelease", &Self::OnMultiColorBoosterRelease)
      .Call("OnPieRelease", &Self::OnPieRelease);
}

void StraberryPieBlockAnimationComponent::ClearAnimationActions() {
  BlockAnimationComponent::ClearAnimationActions();
  // The base class does not know these two callbacks. Left in place, they could still run for a
  // removal that is over.
  onMultiColorBoosterReleaseEvent = nullptr;
  onPieReleaseEvent = nullptr;
}

void StraberryPieBlockController::Describe(Description<StraberryPieBlockController>& type) {
  using Self = StraberryPieBlockController;
  type.Base<SquareGroupBlockController>()
      .Field("straberryPieTweenObject", &Self::straberryPieTweenObject)
      .Field("MultiColorBoosterTweenObj", &Self::MultiColorBoosterTweenObj)
      .Field("MultiColorBoosterTweenRootObj", &Self::MultiColorBoosterTweenRootObj)
      .Field("baseTweenObj", &Self::baseTweenObj)
      .Field("powerUpCreateParticle", &Self::powerUpCreateParticle);
}

void StraberryPieBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(std::move(model));
  // The clip names count one higher than the durability: a durability of 3 shows "Idle4", and 0
  // shows "Idle1".
  const std::string state = Concat("Idle", Durability() + 1);
  if (!animator->Play(state)) DebugClass::DebugErrorMessage("Cant Play : ", state);
}

void StraberryPieBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  // The step to 0 belongs to AnimateDestroy, which plays "Decrease1-0". With a durability of 2,
  // the clip here is "Decrease3-2".
  if (Durability() < 1) return;
  animator->Play(Concat("Decrease", Durability() + 1, "-", Durability()));
  KeepBusyFor(Concat("PieDecrease ", Durability()), kDecreaseSeconds);
}

void StraberryPieBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  // A second call would lock another square and register all callbacks anew.
  if (destroyCalled) return;
  BeginRemoval(std::move(startFall), std::move(onComplete));
  animator->Play("Decrease1-0");
  const auto free = PowerUpSquares::Candidates();
  // If the board offers no candidate, the booster lands on the pie's own main square.
  const SquarePos target = free.empty() ? SquareGroupBlockModel->mainPosition : free.front();
  // The booster takes off only when the clip says so and then needs time to fly. The lock reserves
  // the square from now until the landing.
  MyBoardManager::Instance->LockSquare(target, TargetLabel(), this);
  const std::string key = BoardAnimationTrackMaster::Instance->AsignAnimation(Object(), "PieDestroy");

  // This is handed through the whole flight and runs after the booster has landed. The end of the
  // clip only gives back the animation key, so the clip and the booster may end in either order.
  const Callback<> finish{this, [this] { removal.Finish(); }};
  StraberryPieBlockAnimationComponent& relay = Relay();
  relay.RegisterHideBaseStartEvent(
      {this, [this] { FlyOff(*baseTweenObj).OnComplete([this] { baseTweenObj->SetActive(false); }); }});
  relay.RegisterMultiColorBoosterReleaseEvent(
      {this, [this, finish, target] { OnMultiColorBoosterRelease(finish, target); }});
  relay.RegisterPieReleaseEvent(
      {this, [this] { SendToGoal(*straberryPieTweenObject, Match3TargetItemEnum::StraberryPie); }});
  relay.RegisterStartFallEvent({this, [this] { removal.StartFall(); }});
  relay.RegisterAnimationCompleteAction({this, [key] { BoardAnimationTrackMaster::Instance->UnAssignAnimation(key); }});
}

void StraberryPieBlockController::AnimateClick() {
  if (!destroyCalled) animator->Play(Concat("Click", Durability()));
}

StraberryPieBlockAnimationComponent& StraberryPieBlockController::Relay() const {
  return static_cast<StraberryPieBlockAnimationComponent&>(*animationComponent);
}

std::string StraberryPieBlockController::TargetLabel() const {
  // The main position tells the locks of several pies apart. Both the lock and the unlock build
  // the label here, so it has to come out the same each time.
  return Concat("PieBlockMultiColorBooster", SquareGroupBlockModel->mainPosition);
}

void StraberryPieBlockController::OnMultiColorBoosterRelease(Callback<> onComplete, SquarePos selectedSquare) {
  GameObject& booster = *MultiColorBoosterTweenObj;
  booster.SetActive(true);
  // The captures are copies, because this method returns long before the booster lands.
  const auto land = [this, onComplete, selectedSquare] {
    // The lock is lifted right before the booster is created on the square, within the same call.
    // The flying picture is hidden last, when its replacement is already on the way.
    MyBoardManager::Instance->UnlockSquare(selectedSquare, TargetLabel());
    CreateMultiColorBooster(selectedSquare, onComplete);
    MultiColorBoosterTweenObj->SetActive(false);
  };
  BlockThrow::Fly(booster, *MultiColorBoosterTweenRootObj, selectedSquare,
                  FlightOf(booster.Position(), selectedSquare, Relay()), {this, land});
}

void StraberryPieBlockController::CreateMultiColorBooster(SquarePos position, Callback<> afterSpawnAction) {
  BoardEffects::Play(powerUpCreateParticle, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position));
  // Only the position is captured, so placing the booster does not depend on the pie.
  const auto place = [position] {
    DropCandyItemManager::Instance->CreateDropCandy(position, DropItemType::MultiColorBooster, true);
  };
  BlockThrow::Land(position, place, "PieBlockMultiColorBoosterAnimation", kLandingSeconds, std::move(afterSpawnAction));
}
