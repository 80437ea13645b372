/*
 * Spawns a tile for each playable square of the current level and files it under its position,
 * where shine requests find it. Exits also get an animated marker. Tiles are destroyed when the
 * view is cleared, while markers go back to the pool.
 */
#include "game/board/core/views/MyBoardSquaresView.h"

#include "engine/files/Assets.h"
#include "engine/input/HitArea.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/MyBoardItemSquareView.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/ports/DevToolsPort.h"

REGISTER(MyBoardSquaresView);
REGISTER(MyBoardSquaresHandler);

void MyBoardSquaresView::Describe(Description<MyBoardSquaresView>& type) {
  type.Field("squareTemplate", &MyBoardSquaresView::squareTemplate)
      .Field("exitPointAnimationTemplate", &MyBoardSquaresView::exitPointAnimationTemplate)
      .Field("squareParent", &MyBoardSquaresView::squareParent);
}

void MyBoardSquaresView::SetSquares() {
  // Otherwise a second build would overwrite the old tiles' entries and leave their objects on the
  // board.
  Clear();
  const MyBoardManager& board = *MyBoardManager::Instance;
  for (MyBoardItemSquareModel& square : board.currentLevel->squaresModel) {
    // Skipping the square here also means that an exit gets a marker only if it is playable.
    if (!square.IsPlayable()) continue;
    const Vec2 place = board.SquarePositionToRealGlobalPosition(square.pos);
    auto* const tile = squareTemplate->Spawn<MyBoardItemSquareView>(squareParent);
    tile->Object().SetPosition(place);
    tile->SetSquare(square);
    positonSquaresPair[square.pos] = tile;
    if (square.isExitZone) AnimateExitPoint(place);
    // Comes last, so that the tile is already placed and knows its square.
    DevToolsPort::Get().OnSquareViewCreated(*tile);
  }
}

void MyBoardSquaresView::Clear() {
  ClearSquareObject();
  ClearExitPointAnimations();
}

void MyBoardSquaresView::ClearSquareObject() {
  for (const auto& [position, tile] : std::exchange(positonSquaresPair, {})) {
    // A tile's light is borrowed from the pool and spawned under another root. It has to be given
    // back before the tile is gone.
    tile->Clear();
    tile->Object().Destroy();
  }
}

void MyBoardSquaresView::ClearExitPointAnimations() {
  for (GameObject* const marker : std::exchange(exitPointAnimations, {})) GarbageBoy::DespawnThis(marker);
}

// The setting isn't remembered here, so it doesn't carry over to tiles that are built later.
void MyBoardSquaresView::SetColliders(bool enable) {
  for (const auto& [position, tile] : positonSquaresPair) tile->boxCollider->SetEnabled(enable);
}

void MyBoardSquaresView::AnimateSquare(SquarePos position) {
  const auto found = positonSquaresPair.find(position);
  if (found != positonSquaresPair.end()) found->second->AnimateShine();
}

void MyBoardSquaresView::AnimateExitPoint(Vec3 worldPosition) {
  GameObject* const marker = GarbageBoy::SpawnThis(exitPointAnimationTemplate, worldPosition, 0, squareParent);
  // If the pool supplies no object, the exit simply has no marker.
  if (!marker) return;
  marker->Get<Animator>()->Play("Idle");
  exitPointAnimations.emplace_back(marker);
}

void MyBoardSquaresHandler::Describe(Description<MyBoardSquaresHandler>& type) {
  type.Field("myBoardSquaresView", &MyBoardSquaresHandler::myBoardSquaresView);
}
