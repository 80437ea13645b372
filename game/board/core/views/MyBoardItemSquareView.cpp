/*
 * Dresses a tile for its square, plays a light on it and hands a press to the boosters. The light
 * is taken from the pool for the first shine and kept if another one interrupts it. Clear gives it
 * back, either when the fade ends or when the tiles are removed. SetSquare must run before a
 * press, which reads the square's model.
 */
#include "game/board/core/views/MyBoardItemSquareView.h"

#include "engine/draw/SpriteView.h"
#include "engine/files/Assets.h"
#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/MyBoardItemSquareHighlightAnimCompo.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(MyBoardItemSquareView);

namespace {

constexpr float kShineFadeSeconds = 0.5f;

// Diagonal neighbours count too, so a tile that touches a hole only with its corner also gets the
// shadow.
bool IsAtTheEdge(SquarePos pos) {
  return std::ranges::any_of(SquarePos::EightNeighbours,
                             [pos](SquarePos step) { return !(pos + step).squareItemModel()->IsPlayable(); });
}

}  // namespace

void MyBoardItemSquareView::Describe(Description<MyBoardItemSquareView>& type) {
  type.Field("boxCollider", &MyBoardItemSquareView::boxCollider)
      .Field("highlightAnimationTemplate", &MyBoardItemSquareView::highlightAnimationTemplate)
      .Field("evenPicture", &MyBoardItemSquareView::evenPicture)
      .Field("oddPicture", &MyBoardItemSquareView::oddPicture)
      .Field("shadow", &MyBoardItemSquareView::shadow);
}

void MyBoardItemSquareView::SetSquare(MyBoardItemSquareModel& square) {
  squareModel = &square;
  // Column 2 and row 3 add up to 5, so that tile is odd.
  const bool isOdd = (square.pos.SquareCol + square.pos.SquareRow) % 2 != 0;
  evenPicture->SetActive(!isOdd);
  oddPicture->SetActive(isOdd);
  shadow->SetActive(IsAtTheEdge(square.pos));
}

void MyBoardItemSquareView::AnimateShine() {
  GameObject* const root = MyBoardManager::Instance->animationsRoot;
  if (!root->IsActiveInTree()) return;
  // If the old sequence went on, its end would return the light to the pool in the middle of the
  // new shine.
  highlightSequence.Kill();
  if (!highlightObject)
    highlightObject = GarbageBoy::SpawnThis(highlightAnimationTemplate, Object().Position(), 0, root);
  if (!highlightObject) return;
  SpriteView* const light = highlightObject->Get<MyBoardItemSquareHighlightAnimCompo>()->spriteRenderer;
  highlightSequence = Tween::Sequence(this)
                          .Append(Tween::Fade(light, 1, kShineFadeSeconds).SetEase(Ease::OutCubic))
                          .Append(Tween::Fade(light, 0, kShineFadeSeconds).SetEase(Ease::InCubic))
                          .OnComplete([this] { Clear(); });
}

void MyBoardItemSquareView::Clear() {
  // The fade must stop before the light goes back, or it would change an object that is in the
  // pool. Each member is emptied before its old value is used, so a second call finds nothing left
  // to end.
  std::exchange(highlightSequence, {}).Kill();
  GarbageBoy::DespawnThis(std::exchange(highlightObject, {}));
}

void MyBoardItemSquareView::OnPressed(const Touch&) {
  if (!MyBoardManager::Instance->ValidatePosition(squareModel->pos)) return;
  if (auto* const boosters = FindRole<I_Boosters>()) boosters->UseArmedBoosterOn(squareModel->pos);
}
