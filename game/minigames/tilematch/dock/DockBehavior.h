#pragma once

#include <memory>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/pool/Pool.h"
#include "game/minigames/kit/tween/TweenCase.h"

class GameObject;
class SpriteView;

namespace tilematch {

class LevelController;
class SlotBehavior;
class SlotCase;
class TileBehavior;

// The row of slots. Tiles of a kind stand together, and three of them vanish. For every three that are about to, it
// has three temporary slots more (six at most), so that the player can tap on; the level is lost when the other
// tiles, the loose ones, fill its own slots.
class DockBehavior final : public Component {
 public:
  using Elements = std::vector<TileBehavior*>;
  static inline Event<TileBehavior&> ElementAdded;
  static inline Event<const Elements&> MatchCombined;

  static void Describe(Description<DockBehavior>& type);

  void Initialise(LevelController& controller);
  void PlayAppearAnimation();
  void HideSlots();
  void DisposeQuickly();

  bool SubmitToSlot(TileBehavior& element, bool instant);
  // Whether three of a kind stand together; with `remove` they vanish, once they have all arrived.
  bool CheckDockMatch(bool remove);
  // Loose tiles, the rightmost first.
  static Elements RemoveObjects(int count);
  void AddExtraSlot();
  static void OnMovementEnded(const SlotCase& slotCase);

  // The loose tiles of the kind that has most of them.
  static Elements GetHintSlots();
  static int GetSlotsAvailable();
  // The loose ones of its kind.
  int CountTiles(const TileBehavior& tile) const;
  bool IsFilled() const;
  bool IsEmpty() const;
  // All that it holds is about to vanish.
  bool IsClearing() const { return !IsEmpty() && LooseTiles().empty(); }
  int SlotCount() const { return int(slots.size()); }
  // From the left.
  Elements Tiles() const;
  static Vec2 TileSize();

  void OnLateUpdate() override;

 private:
  int OwnSlots() const { return SlotCount() - 3 * addedDepth; }
  Elements LooseTiles() const;
  Vec3 SlotPosition(int index, int count) const;
  void LayOutSlots();
  void FitFrame(int count, float seconds);
  int CalculateIndexSlots(const TileBehavior& element) const;
  void Insert(std::shared_ptr<SlotCase> slotCase, int index, bool instant);
  void RemoveMatch(int firstSlot);
  void FinishMatch(const Elements& elements);
  void ShiftAllLeft();
  void FitTempSlots();
  void DestroyLastSlot();
  void CheckLoss();
  Routine WaitAndSpawnExtraSlotRoutine();

  static inline Ref<DockBehavior> instance;
  TemplatePtr trailTemplate;
  TemplatePtr slotTemplate;
  // Grows with the eighth slot.
  Ref<SpriteView> frame;
  // Shows while one slot is left.
  Ref<GameObject> warning;
  float frameMargin = 0;
  std::vector<Ref<SlotBehavior>> slots;
  Pool trailPool;
  Ref<LevelController> levelController;
  std::vector<TweenPtr> delayTweenCases;
  std::vector<TweenPtr> lookTweenCases;
  Running extraSlotRoutine;
  int addedDepth = 0;
};

}  // namespace tilematch
