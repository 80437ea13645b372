/*
 * Plays the hits on the box and hands out its pieces when it is destroyed. The first hit starts
 * the lid animation, whose end calls TunrOffLid. AnimateDestroy starts a routine that polls for
 * room, plays the removal and gives each piece either a square or a flight to the goal. Until the
 * lid animation is over, and again once `destroyCalled` is set, hits and clicks play nothing.
 */
#include "game/board/blocks/chocolate/ChocolateBoxBlockController.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/state/PowerUpSquares.h"
#include "game/core/services/DebugClass.h"

REGISTER(ChocolateBoxBlockView);
REGISTER(ChocolateBoxBlockController);

namespace {

constexpr size_t kSquaresNeeded = 5;
constexpr float kPollSeconds = 0.1f;
constexpr float kGoalFlightGap = 0.1f;

// Moves the part a quarter of a circle clockwise around its parent's origin. The part itself is not turned.
void TurnPlace(GameObject& part) {
  // Only x is read, so this is a true quarter turn just for parts that lie on the x axis: (0.5, 0,
  // 0) becomes (0, -0.5, 0).
  const Vec3 place = part.LocalPosition();
  part.SetLocalPosition({0, -place.x, 0});
}

}  // namespace

void ChocolateBoxBlockController::Describe(Description<ChocolateBoxBlockController>& type) {
  using Self = ChocolateBoxBlockController;
  type.Base<SquareGroupBlockController>()
      .Field("middle", &Self::middle)
      .Field("boxSprite", &Self::boxSprite)
      .Field("topSprite", &Self::topSprite)
      .Field("uprightBox", &Self::uprightBox)
      .Field("uprightLid", &Self::uprightLid)
      .Field("choclatePieces", &Self::choclatePieces)
      .Field("flyingPiece", &Self::flyingPiece)
      .Field("chocolateBoxBlastParticale", &Self::chocolateBoxBlastParticale)
      .Field("chocolateBoxBlastParticale_spawnPos", &Self::chocolateBoxBlastParticale_spawnPos)
      .Field("throwStyle", &Self::throwStyle);
}

void ChocolateBoxBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockController::SetModel(model);
  // The box is upright if the last of its squares lies directly below the main one.
  if (model->templatePositions.back() == model->mainPosition + SquarePos::Down) StandUp();
}

void ChocolateBoxBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  if (destroyCalled || isPlayingLidOffAnimation) return;
  animator->Play(isLidOff ? "Decrease" : "ChocolateBoxCapBreak");
  if (isLidOff) return;
  // `isLidOff` is already true while the lid is still coming off. The second flag covers that time
  // and holds back further animations until TunrOffLid clears it.
  isLidOff = isPlayingLidOffAnimation = true;
  animationComponent->RegisterAnimationCompleteAction({this, &ChocolateBoxBlockController::TunrOffLid});
}

void ChocolateBoxBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  if (destroyCalled) return;
  // The callbacks are handed over before the routine starts, because the routine's animation later
  // calls `removal.StartFall`.
  BeginRemoval(std::move(startFall), std::move(onComplete));
  Run(WaitForBlastAnimationFinish());
}

void ChocolateBoxBlockController::AnimateClick() {
  if (!destroyCalled && !isPlayingLidOffAnimation) animator->Play("Decrease");
}

void ChocolateBoxBlockController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  isLidOff = isPlayingLidOffAnimation = false;
  // A box that is used again must start its first goal flight without the delay that earlier
  // pieces added up.
  delay = 0;
}

void ChocolateBoxBlockController::StandUp() {
  TurnPlace(*middle);
  for (const Ref<GameObject>& piece : choclatePieces) TurnPlace(*piece);
  boxSprite->SetSprite(uprightBox);
  topSprite->SetSprite(uprightLid);
}

// Runs at the end of the lid animation and again when the destruction starts. The second call
// matters if the box is destroyed while its lid is still coming off: it hides the lid at once and
// drops the pending action.
void ChocolateBoxBlockController::TunrOffLid() {
  topSprite->Object().SetActive(false);
  isPlayingLidOffAnimation = false;
  animationComponent->ClearAnimationActions();
}

Routine ChocolateBoxBlockController::WaitForBlastAnimationFinish() {
  // The count is taken anew after each pause of 0.1 seconds. With 4 candidates the box keeps
  // waiting; with 5 it goes on.
  while (PowerUpSquares::Candidates().size() < kSquaresNeeded) {
    DebugClass::DebugMessageWithColor("Waiting for 5 position", "yellow");
    co_await Seconds(kPollSeconds);
  }
  // This must come before RegisterStartFallAction, because it clears the animation actions.
  TunrOffLid();
  PlayRemoval("Destroy");
  const auto burstAndFall = [this] {
    PlayParticale();
    removal.StartFall();
  };
  animationComponent->RegisterStartFallAction({this, burstAndFall});
  // The pieces leave as soon as the animation has started. They don't wait for the burst, which
  // comes with the animation's start-fall action.
  for (const Ref<GameObject>& piece : choclatePieces) SpawnChocolateBags(*piece);
}

void ChocolateBoxBlockController::SpawnChocolateBags(GameObject& piece) {
  const auto goals = Match3MyTargetItemManager::Instance;
  piece.SetActive(false);
  const std::optional<SquarePos> target = BlockThrow::PickSquare();
  if (!target) {
    goals->CreateTween(piece.Position(), Match3TargetItemEnum::PurpleChocolate, delay, DropItemType::None);
    // Pieces without a square leave one after the other: three of them start after 0, 0.1 and 0.2
    // seconds.
    delay += kGoalFlightGap;
    return;
  }
  // The wait is added before the throw, and `onLanded` takes it away again. A change to one of the
  // two needs the same change to the other, or the count no longer comes out even.
  goals->AddChocolateTweenWait();
  BlockThrow::Throw(BlockThrow::SpawnItem(flyingPiece, piece.Position()), throwStyle,
                    {.obstacle = ObstacleItemType::PurpleChocolate1,
                     .target = *target,
                     .animationKey = "SpawnChocolateBags",
                     .flightLock = Concat("SpawnChocolateBags", SquareGroupBlockModel->mainPosition),
                     .landingLock = "CreateChocolateBagItem",
                     .onLanded = {goals, &Match3MyTargetItemManager::RemoveChocolateTweenWait}});
}

void ChocolateBoxBlockController::PlayParticale() {
  BoardEffects::Play(chocolateBoxBlastParticale, chocolateBoxBlastParticale_spawnPos->Position());
}
