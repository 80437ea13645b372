/*
 * Plays the removal of one layer of pink jelly, with its particles, sound and clip, and releases
 * the bee one hit late. Animate reads the type and the piece below first, then locks the square,
 * and hands the base class callbacks that redraw the outline and unlock the square. Clicks go to
 * the container below or to the jelly itself, depending on the layer.
 */
#include "game/board/pieces/obstacles/pinkjelly/PinkJellyObstacleController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/pinkjelly/PinkJellyController.h"

REGISTER(PinkJellyObstacleView);
REGISTER(PinkJellyObstacleController);

namespace {

using enum ObstacleItemType;
using BoardSound = Match3BoardSoundEnums;

}  // namespace

void PinkJellyObstacleView::PlayPinkJellyAudio() const { CandyAudioPoolManager::Play(BoardSound::PinkJellyDestroy); }
void PinkJellyObstacleView::PlayFlower1Audio() const { CandyAudioPoolManager::Play(BoardSound::PinkJelly1); }
void PinkJellyObstacleView::PlayFlower2Audio() const { CandyAudioPoolManager::Play(BoardSound::PinkJelly2); }
void PinkJellyObstacleView::PlayBeeAudio() const { CandyAudioPoolManager::Play(BoardSound::PinkJelly); }

void PinkJellyObstacleController::Describe(Description<PinkJellyObstacleController>& type) {
  using Self = PinkJellyObstacleController;
  type.Base<BoardCandyObstacleItemController>()
      .Field("PinkJellyParticleTemplate", &Self::PinkJellyParticleTemplate)
      .Field("beeTemplate", &Self::beeTemplate)
      .Field("beeBuffer", &Self::beeBuffer);
}

void PinkJellyObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  const ObstacleItemType type = ItemType();
  const SquarePos position = obstacleItemModel->HitPosition;
  const DropCandyItemModel* const piece = position.squareItemModel()->DropItem();
  const bool overFruit = piece && piece->type == DropItemType::PinkFruit;
  // The last layer over a pink fruit is the only case without particles.
  if (type != PinkJelly1 || !overFruit) PlayParticle(PinkJellyParticleTemplate, StateName());
  if (type == PinkJelly6) {
    // The hit on PinkJelly6 only marks the bee as due. The next hit, normally on PinkJelly5, finds
    // the mark and creates it.
    beeBuffer = true;
  } else if (beeBuffer) {
    CreateBee();
  }

  // The name is built once and copied into `unlock`, because locking and unlocking must use the
  // same string, even if the state name has changed by then.
  const std::string lock = Concat(position, "PinkJellyAnimation ", StateName());
  if (type != PinkJelly1) MyBoardManager::Instance->LockSquare(position, lock, this);
  const auto redraw = [position, nearEnd] {
    // The outline is redrawn before the caller's `nearEnd` runs, so the caller finds it up to
    // date.
    BoardCandyObstacleItemHandler::Instance->PinkJellysController->UpdateBordersAt(position);
    nearEnd();
  };
  const auto unlock = [position, lock, onComplete] {
    MyBoardManager::Instance->UnlockSquare(position, lock);
    onComplete();
  };
  BoardCandyObstacleItemController::Animate({this, redraw}, startFall, {this, unlock});

  // Comes after the base call, so that the fruit's clip replaces one started there. It applies to
  // the last two layers, and only while the fruit is still wanted for the goal.
  if (overFruit && type <= PinkJelly2 && IsWanted(Match3TargetItemEnum::PinkFruit)) PlayState(StateName("PinkFruit"));
  PlayHitSound();
}

void PinkJellyObstacleController::PlayHitSound() const {
  const PinkJellyObstacleView& view = *Object().Get<PinkJellyObstacleView>();
  if (ItemType() == PinkJelly6) return view.PlayBeeAudio();
  if (ItemType() == PinkJelly5) return view.PlayFlower1Audio();
  if (ItemType() == PinkJelly4) return view.PlayFlower2Audio();
  view.PlayPinkJellyAudio();
}

void PinkJellyObstacleController::CreateBee() {
  // Cleared even if no bee can be spawned, so a hit never leaves an old bee due for later.
  beeBuffer = false;
  if (GameObject* const bee = BoardEffects::Spawn(beeTemplate, Object().Position()))
    bee->Find("Root")->SetLocalPosition({});
}

void PinkJellyObstacleController::AnimateContaienrPinkJellyClick() {
  if (auto* const container = ContainerAt(SquareUnder())) container->AnimatePinkJellyClick();
}

void PinkJellyObstacleController::OnMouseDown() {
  // The layers up to PinkJelly3 are plain jelly, so the container at this square reacts, if there
  // is one. The flowers and the bee play their own click.
  if (ItemType() <= PinkJelly3) return AnimateContaienrPinkJellyClick();
  AnimateClick();
}
