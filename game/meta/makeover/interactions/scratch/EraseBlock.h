#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/scratch/FollowMouseBlock.h"

// A tool under the finger that also tells where the finger is, while its own hit area lies on another.
class EraseBlock final : public FollowMouseBlock, public OverlapListener {
 public:
  static void Describe(Description<EraseBlock>& type);

  void OnDisabled() override;
  void OnOverlap(HitArea& other, bool began) override;

  // On the screen.
  Calls<Vec2> OnUpdatePosition;
  // The middle of the area that it has reached, in the world.
  Calls<Vec2> OnDragStart;

 private:
  void UpdateInputs() override;
  bool IsMaskSpawn() const { return overlapped > 0; }

  bool disableSceneObjectOnComponentOff = true;
  int overlapped = 0;
};
