#pragma once

#include <vector>

#include "engine/objects/Component.h"

class ItemDataManager;
class ItemInteractionManager;
class MapItemBase;
class QuestTaskController;

// The root of an area's room. Provides the managers that the things in the room need. It can also dim the room of a
// locked area, but OnStart unlocks every area.
class MapAreaComponent final : public Component {
 public:
  static constexpr Color TintColor{0.5019608f, 0.5019608f, 0.5019608f, 1};

  static void Describe(Description<MapAreaComponent>& type);

  void OnActiveAreaChanged(int activeAreaNo);
  // Dims the room if `isVisible` is false. Sprites tagged "DisableTint" stay bright.
  void SetUnlockTint(bool isVisible);
  void ForceUnlock() { IsUnlocked = true; }
  void SetAlwaysVisible() { IsAlwaysVisible = true; }
  // Returns the things that are in the room now. Don't keep the list: things are created and destroyed whenever the
  // room changes.
  std::vector<MapItemBase*> GetItemList() const;
  void Dispose();

  void OnStart() override;

  Ref<ItemInteractionManager> _itemInteractionManager;
  Ref<ItemDataManager> _itemDataManager;
  int AreaNo = 0;
  bool IsUnlocked = false;
  bool IsAlwaysVisible = false;
  bool IsCompleted = false;

 private:
  Ref<QuestTaskController> _extendedQuestManager;
  bool isDimmed = false;
};
