#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/scratch/FollowMouseBlock.h"

// A tool that comes to the finger. While its hit area touches another one, it also reports where the finger is.
class EraseBlock final : public FollowMouseBlock, public OverlapListener {
 public:
  static void Describe(Description<EraseBlock>& type);

  void OnDisabled() override;
  void OnOverlap(HitArea& other, bool began) override;

  // Called with the finger's position in pixels of the screen.
  Calls<Vec2> OnUpdatePosition;
  // Called when the tool reaches a hit area, with the centre of that area in the world.
  Calls<Vec2> OnDragStart;

 private:
  void UpdateInputs() override;
  bool IsMaskSpawn() const { return overlapped > 0; }

  bool disableSceneObjectOnComponentOff = true;
  int overlapped = 0;
};
