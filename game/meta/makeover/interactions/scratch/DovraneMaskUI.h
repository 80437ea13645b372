#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/input/PointerTarget.h"
#include "engine/objects/Calls.h"
#include "game/meta/makeover/interactions/Rearmable.h"
#include "game/meta/makeover/interactions/TaskEffects.h"
#include "game/meta/makeover/interactions/scratch/DovraneGrid.h"
#include "game/meta/makeover/interactions/scratch/DovraneMask.h"

class Camera;
class EraseBlock;
class ObjectDragScript;
class Scratch;

namespace Dovrane {

// A cover that is rubbed off where the player drags a tool. It can be a widget or stand in the world. Without tools, a
// widget is rubbed off where the finger touches it.
class DovraneMaskUI final : public DovraneMask, public PointerTarget, public Rearmable {
 public:
  static void Describe(Description<DovraneMaskUI>& type);

  // All positions are in pixels of the screen.
  void OnDragging(Vec2 Position);
  void OnEnterInDragArea(Vec2 Position) { prevDrawPosition = Position; }
  // Wipes a spot, and returns whether it has touched a new cell of the grid.
  bool DrawAt(Vec2 screenPoint);

  void Reload();
  // Brings the whole cover back. The calls in `OnImageRevealed` are not made a second time.
  void Restore();
  void ClearTexture();
  // Removes the whole cover, but leaves the progress as it is.
  void TempClearTexture();
  void PlayAudio() { sound.PlayAudio(applyClip); }
  float GetRevealProgress() const override { return grid.GetVisitedPercent(); }
  void Rearm() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnResized() override { Reload(); }
  // Players may also tap instead of rubbing. Each tap wipes a spot.
  void OnPressed(const Touch& touch) override;
  void OnDragBegan(const Touch& touch) override { prevDrawPosition = touch.position; }
  void OnDragged(const Touch& touch) override;

  // The tools that report where they are dragged.
  std::vector<Ref<ObjectDragScript>> dragTools;
  std::vector<Ref<EraseBlock>> erasers;

 private:
  bool DrawOnTheWayTo(Vec2 position);
  void PerformRevealActions();

  Ref<GameObject> mainParent;
  SpritePtr fadeImage;
  // The size of the brush, as a share of the cover's height.
  Vec2 brushScale{0.25f, 0.25f};
  int interpolationMaxCount = 4;
  int interpolationMinDistance = 8;
  int gridScale = 2;
  DovraneGrid grid;
  Ref<Scratch> image;
  Vec2 prevDrawPosition;
  Calls<> OnImageRevealed;
  Calls<float> OnPrgoressIncrease;
  SoundClipPtr applyClip;
  RubbingSound sound;
  bool isRevealActionPerform = false;
};

}  // namespace Dovrane
