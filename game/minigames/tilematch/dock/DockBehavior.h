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

// The row of slots. Tiles of the same kind are put side by side, and three of them vanish.
// Until these have gone, the dock has three more slots, which are invisible, so that the player can go on. After two
// quick matches it has six.
// All other tiles are called loose. The level is lost when the loose tiles fill the dock's own slots.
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
  // Returns true if three tiles of a kind are side by side. With `remove`, only tiles that have already arrived count,
  // and these begin to vanish.
  bool CheckDockMatch(bool remove);
  // Takes up to `count` tiles out of the dock, beginning at the right. Tiles that are about to vanish stay.
  static Elements RemoveObjects(int count);
  void AddExtraSlot();
  static void OnMovementEnded(const SlotCase& slotCase);

  // Returns the tiles of the kind that the dock has most of. Tiles that are about to vanish don't count.
  static Elements GetHintSlots();
  static int GetSlotsAvailable();
  // Returns how many tiles in the dock have the same kind as `tile`. Tiles that are about to vanish don't count.
  int CountTiles(const TileBehavior& tile) const;
  bool IsFilled() const;
  bool IsEmpty() const;
  // True if the dock has tiles, but all of them are about to vanish.
  bool IsClearing() const { return !IsEmpty() && LooseTiles().empty(); }
  int SlotCount() const { return int(slots.size()); }
  // Returns the tiles from left to right.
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
  // The picture around the slots. It gets wider for the extra slot.
  Ref<SpriteView> frame;
  // A warning that is shown when at most one slot is left.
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
