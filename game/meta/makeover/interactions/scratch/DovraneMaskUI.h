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

// Rubs away the Scratch of its object, a widget or a thing in the world, wherever its tools say the finger went. A
// widget without tools follows the finger on it.
class DovraneMaskUI final : public DovraneMask, public PointerTarget, public Rearmable {
 public:
  static void Describe(Description<DovraneMaskUI>& type);

  // Points are pixels of the screen.
  void OnDragging(Vec2 Position);
  void OnEnterInDragArea(Vec2 Position) { prevDrawPosition = Position; }
  // Whether it has touched a new cell.
  bool DrawAt(Vec2 screenPoint);

  void Reload();
  // The cover is whole again, but the revealed actions do not come a second time.
  void Restore();
  void ClearTexture();
  // All of the cover goes; the progress stays.
  void TempClearTexture();
  void PlayAudio() { sound.PlayAudio(applyClip); }
  float GetRevealProgress() const override { return grid.GetVisitedPercent(); }
  void Rearm() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;
  void OnResized() override { Reload(); }
  // Who taps in place of rubbing wipes a spot too.
  void OnPressed(const Touch& touch) override;
  void OnDragBegan(const Touch& touch) override { prevDrawPosition = touch.position; }
  void OnDragged(const Touch& touch) override;

  // Whose positions it follows.
  std::vector<Ref<ObjectDragScript>> dragTools;
  std::vector<Ref<EraseBlock>> erasers;

 private:
  bool DrawOnTheWayTo(Vec2 position);
  void PerformRevealActions();

  Ref<GameObject> mainParent;
  SpritePtr fadeImage;
  // A share of the mask's height.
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
