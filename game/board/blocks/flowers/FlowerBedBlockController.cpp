/*
 * Plays the hits, the click and the removal of a block that loses one flower per hit.
 * blastedAmount counts the flowers already taken and so selects both the next flower and its clip,
 * which means that flowerObjects must be in the order of the clips. removeAnimationPlaying keeps a
 * click from interrupting a running hit clip.
 */
#include "game/board/blocks/flowers/FlowerBedBlockController.h"

#include "engine/draw/Particles.h"
#include "engine/json/Format.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/core/services/DebugClass.h"

REGISTER(FlowerBedAnimationComponent);
REGISTER(FlowerBedBlockView);
REGISTER(FlowerBedBlockController);

namespace {

constexpr float kReleaseSeconds = 0.1f;
constexpr float kLeaveSeconds = 0.15f;
constexpr float kJumpHeight = 5;

}  // namespace

void FlowerBedBlockController::Describe(Description<FlowerBedBlockController>& type) {
  type.Base<SquareGroupBlockController>()
      .Field("flowerObjects", &FlowerBedBlockController::flowerObjects)
      .Field("mainParticle", &FlowerBedBlockController::mainParticle)
      .Field("decreaseAnimationName", &FlowerBedBlockController::decreaseAnimationName);
}

void FlowerBedBlockController::AnimateDecrease(DropItemType sourceType) {
  // The index is raised after it is used, while the clip's name takes the raised value: the first
  // hit takes flower 0 and plays "DecreseFlower1". at() throws if there are more hits than
  // flowers.
  const Ref<GameObject> flower = flowerObjects.at(blastedAmount++);
  removeAnimationPlaying = true;
  animator->Play(Format(decreaseAnimationName, blastedAmount));
  animationComponent->RegisterAnimationCompleteAction({this, [this] { removeAnimationPlaying = false; }});
  Hop(*flower, kReleaseSeconds);
  KeepBusyFor(Concat("JamCupDecrease ", Durability()), kReleaseSeconds, [this, flower, sourceType] {
    // Reads the flower's place before SendToGoal takes it away.
    PlayParticle(sourceType, flower->LocalPosition());
    SendToGoal(*flower, Match3TargetItemEnum::FlowerSeed, sourceType);
  });
}

void FlowerBedBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  DebugClass::DebugMessageWithColor(Concat("Flowerbed AnimateDestroy called ", blastedAmount), "yellow");
  BeginRemoval(std::move(startFall), std::move(onComplete));
  animator->Play("Destroy");
  After(kLeaveSeconds, [this] {
    // The squares are released before the flight begins, so refilling does not wait for the bed to
    // be gone. Only the end of the flight finishes the removal.
    removal.StartFall();
    FlyOff(Object(), kJumpHeight).OnComplete([this] { removal.Finish(); });
  });
}

void FlowerBedBlockController::AnimateClick() {
  if (destroyCalled || removeAnimationPlaying) return;
  DebugClass::DebugMessageWithColor(Concat("Flowerbed AnimateClick called ", blastedAmount), "yellow");
  animator->Play("FlowerBlockMovement");
}

void FlowerBedBlockController::PlayParticle(DropItemType /*type*/, Vec3 localPosition) {
  if (!mainParticle) return;
  mainParticle->Object().SetLocalPosition(localPosition);
  mainParticle->Play();
}

void FlowerBedBlockController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  removeAnimationPlaying = false;
  // The next use must start again at flower 0.
  blastedAmount = 0;
}
