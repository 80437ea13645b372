#pragma once

#include <vector>

#include "engine/objects/Component.h"

class ItemDataManager;
class ItemInteractionManager;
class MapItemBase;
class QuestTaskController;

// The root of an area's room. It dims the room while the area is locked, and hands its things their services.
class MapAreaComponent final : public Component {
 public:
  static constexpr Color TintColor{0.5019608f, 0.5019608f, 0.5019608f, 1};

  static void Describe(Description<MapAreaComponent>& type);

  void OnActiveAreaChanged(int activeAreaNo);
  // Sprites tagged "DisableTint" stay bright.
  void SetUnlockTint(bool isVisible);
  void ForceUnlock() { IsUnlocked = true; }
  void SetAlwaysVisible() { IsAlwaysVisible = true; }
  // Things come and go with the room's state, so these are the ones of the moment.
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
