/*
 * Shows a hen's hits, click and removal through a skeleton animation, with feathers and sounds.
 * HenAnimationComponent links the skeleton's final animation to the controller: the callback given
 * to RegisterHideBaseStartAction runs when that animation reports back, and this starts the
 * countdown to the end of the removal. Which hit is being shown is not counted but read from the
 * particle objects that are already active.
 */
#include "game/board/blocks/hen/HenBlockController.h"

#include "engine/draw/Particles.h"
#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/helpers/Match3CandySpines.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(HenBlockView);
REGISTER(HenAnimationComponent);
REGISTER(HenBlockController);

namespace {

constexpr float kTakeOffSeconds = 0.2f;
// The delays after the hen's last animation, in seconds: until the squares may be refilled, and until the removal ends.
constexpr float kStartFallSeconds = 0.1f;
constexpr float kCompleteSeconds = 0.2f;

}  // namespace

void HenAnimationComponent::Describe(Description<HenAnimationComponent>& type) {
  type.Base<BlockAnimationComponent>().Field("SpineController", &HenAnimationComponent::SpineController);
}

void HenAnimationComponent::RegisterHideBaseStartAction(Callback<> action) {
  // The callback is stored before the animation starts, so that it is in place when
  // OnHideBaseStart is called.
  RegisterHideBaseStartEvent(std::move(action));
  PlayFinalSpineAniamtion();
}

void HenAnimationComponent::PlayFinalSpineAniamtion() {
  SpineController->PlayFinalSpineAnimaiton({this, &HenAnimationComponent::OnHideBaseStart});
}

void HenBlockController::Describe(Description<HenBlockController>& type) {
  type.Base<SquareGroupBlockController>()
      .Field("ParticleObject1", &HenBlockController::ParticleObject1)
      .Field("ParticleObject2", &HenBlockController::ParticleObject2)
      .Field("ParticleObject3", &HenBlockController::ParticleObject3);
}

void HenBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(std::move(model));
  Relay().SpineController->spineToPlayAnimation->Play(0, "idle", true);
}

void HenBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  // The first hit finds ParticleObject1 inactive and shows it; the second one shows
  // ParticleObject2. Any further hit finds that one active and returns without sound or animation.
  const bool isFirst = !ParticleObject1->Object().IsActive();
  GameObject& feathers = (isFirst ? ParticleObject1 : ParticleObject2)->Object();
  if (feathers.IsActive()) return;
  feathers.SetActive(true);
  AudioManager::Play(isFirst ? GameplayAudioClipEnum::HenWhiteFur : GameplayAudioClipEnum::HenPinkFur);
  Relay().SpineController->PlaySpineAnimation();
}

void HenBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  BeginRemoval(std::move(startFall), std::move(onComplete));
  AudioManager::Play(GameplayAudioClipEnum::HenRemove);
  GameObject& burst = ParticleObject3->Object();
  burst.SetActive(true);
  // The copy is made after the burst is activated, and moves to the board's animationsRoot so that
  // it can outlast the hen. It destroys itself when its particles are done.
  GameObject& lasting = burst.Copy(&Object());
  lasting.SetParent(MyBoardManager::Instance->animationsRoot);
  lasting.SetPosition(burst.Position());
  lasting.Get<Particles>()->whenDone = Particles::WhenDone::Destroy;

  KeepBusyFor("HenBlock", kTakeOffSeconds, [this] { SendToGoal(Skeleton(), Match3TargetItemEnum::HenBlock); });
  const auto leave = [this] {
    // Both delays count from the same moment, so the squares are released 0.1 seconds before the
    // removal finishes.
    removal.After(this, kStartFallSeconds, &AnimationFinisher::StartFall);
    removal.After(this, kCompleteSeconds, &AnimationFinisher::Finish);
  };
  Relay().RegisterHideBaseStartAction({this, leave});
}

void HenBlockController::AnimateClick() {
  // A click during the removal would disturb the final animation, whose report the removal waits
  // for.
  if (!destroyCalled) Relay().SpineController->PlayClickAnimation({});
}

GameObject& HenBlockController::Skeleton() const { return Relay().SpineController->spineToPlayAnimation->Object(); }
