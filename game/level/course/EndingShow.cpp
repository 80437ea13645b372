#include "game/level/course/EndingShow.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/draw/SkeletonView.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemController.h"

namespace {

constexpr float kBetweenHops = 0.045f;
constexpr float kBetweenCharges = 0.07f;
// In seconds. All power-ups begin to tremble within this time, so that none is fired before it has trembled.
constexpr float kLastChargesWithin = 0.4f;
constexpr float kChargeVolume = 0.5f;

// Plays the animation only on an idle piece, because other code may wait for the end of any other animation.
void PlayAtRest(DropCandyItemController& piece, std::string_view state) {
  if (piece.animator && piece.animator->State() == "Idle") piece.PlayAnimation(state);
}

DropCandyItemController* PieceAt(SquarePos square) {
  return DropCandyItemContainerController::Instance->GetDropController(square);
}

}  // namespace

void EndingShow::Cheer(GameObject& character) {
  SkeletonView* const skeleton = character.Get<SkeletonView>();
  if (!skeleton) return;
  skeleton->Play(0, "cheer");
  skeleton->Queue(0, "idle", true);
}

void EndingShow::Wave() {
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    DropCandyItemController* const piece = PieceAt(square.pos);
    if (!piece) continue;
    Tween::After(piece, kBetweenHops * float(square.pos.SquareCol + square.pos.SquareRow),
                 [piece] { PlayAtRest(*piece, "Hop"); });
  }
}

void EndingShow::Charge(std::span<const SquarePos> squares) {
  if (squares.empty()) return;
  const float pause = std::min(kBetweenCharges, kLastChargesWithin / float(squares.size()));
  float delay = 0;
  for (const SquarePos square : squares) {
    if (DropCandyItemController* const piece = PieceAt(square)) {
      Tween::After(piece, delay, [piece] { PlayAtRest(*piece, "Charge"); });
    }
    delay += pause;
  }
  Audio::Play("board/multicolour", {.volume = kChargeVolume});
}
