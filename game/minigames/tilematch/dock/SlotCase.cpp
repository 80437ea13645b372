/*
 * Carries one tile to a slot of the dock, by a tween or by a jump, and tells the dock when it
 * lands. Both kinds of move start in BeginMove, which cancels whatever ran before, and end in
 * OnMoveEnded, which gives up the trail and applies the sorting order kept since the start.
 */
#include "game/minigames/tilematch/dock/SlotCase.h"

#include <utility>

#include "engine/draw/Trail.h"
#include "engine/objects/GameObject.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/pool/PoolManager.h"
#include "game/minigames/kit/tween/Tween.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/dock/DockBehavior.h"

namespace tilematch {

void SlotCase::AddTrail(GameObject& trailObject) {
  trailObject.SetParent(&Behavior->Object());
  CoreExtensions::ResetLocal(trailObject);
  TrailRenderer = trailObject.Get<Trail>();
  TrailRenderer->Clear();
}

void SlotCase::SubmitMove(Vec3 target, int spriteSortOrder, bool instant) {
  BeginMove(DockMoveType::Submit, spriteSortOrder);
  if (!instant) return Behavior->SubmitMove(target, DockBehavior::TileSize(), {this, &SlotCase::OnMoveEnded});
  Behavior->Object().SetPosition(target);
  // The landing waits a frame, so that the dock never hears of it from inside this call.
  instantLanding = Tween::NextFrame({this, &SlotCase::OnMoveEnded});
}

void SlotCase::ShiftMove(Vec3 target, int spriteSortOrder) {
  BeginMove(DockMoveType::Shift, spriteSortOrder);
  Behavior->SetSortingOrder(spriteSortOrder);
  Behavior->DockShuffleMove(target, {this, &SlotCase::OnMoveEnded});
}

void SlotCase::Clear(bool disableBlock) {
  // Otherwise a landing due in the next frame would still report a cleared tile to the dock.
  KillActive(instantLanding);
  Behavior->StopMove();
  DropTrail();
  if (disableBlock) Behavior->Clear();
}

void SlotCase::BeginMove(DockMoveType type, int spriteSortOrder) {
  IsMoving = true;
  MoveType = type;
  sortOrder = spriteSortOrder;
  KillActive(instantLanding);
  Behavior->StopMove();
}

void SlotCase::OnMoveEnded() {
  DropTrail();
  IsMoving = false;
  Behavior->SetSortingOrder(sortOrder);
  DockBehavior::OnMovementEnded(*this);
}

void SlotCase::DropTrail() {
  // The field is emptied first, so a second call finds no trail and returns.
  Trail* const trail = std::exchange(TrailRenderer, nullptr);
  if (!trail) return;
  trail->Object().SetActive(false);
  trail->Object().SetParent(PoolManager::ObjectsContainer());
}

}  // namespace tilematch
