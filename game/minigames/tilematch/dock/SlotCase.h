#pragma once

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"
#include "engine/objects/Tracked.h"
#include "game/minigames/kit/tween/TweenCase.h"

class GameObject;
class Trail;

namespace tilematch {

class TileBehavior;

enum class DockMoveType { Submit, Shift };

// A tile in the dock, with its flight to the slot.
class SlotCase final : public Tracked {
 public:
  explicit SlotCase(TileBehavior& element) : Behavior(&element) {}

  void AddTrail(GameObject& trailObject);
  // Moves the tile from the board to its slot.
  void SubmitMove(Vec3 target, int spriteSortOrder, bool instant);
  // Moves the tile along the dock to another slot.
  void ShiftMove(Vec3 target, int spriteSortOrder);
  // Stops the tile. With `disableBlock`, it also returns to its pool.
  void Clear(bool disableBlock);
  bool IsFlyingIn() const { return IsMoving && MoveType == DockMoveType::Submit; }

  const Ref<TileBehavior> Behavior;
  bool IsBeingRemoved = false;
  bool IsMoving = false;
  DockMoveType MoveType = DockMoveType::Submit;

 private:
  void BeginMove(DockMoveType type, int spriteSortOrder);
  void OnMoveEnded();
  void DropTrail();

  Ref<Trail> TrailRenderer;
  TweenPtr instantLanding;
  int sortOrder = 0;
};

}  // namespace tilematch
