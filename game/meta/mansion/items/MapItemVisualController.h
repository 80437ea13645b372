#pragma once

#include <memory>
#include <optional>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/meta/mansion/items/ItemData.h"

class InteractionItemRegister;
class ItemVisualBase;
class MapAreaComponent;
class MapItemBaseVisualController;
class MapItemRepairController;
struct ActiveTask;

// Holds a thing's record and switches between its ordinary look and its repair states.
// Field: "item", the template name by which the record is found in its area.
class MapItemVisualController final : public Component {
 public:
  static void Describe(Description<MapItemVisualController>& type);

  void PreProcess(MapAreaComponent* area);
  std::string ItemTemplateName() const;
  const std::optional<ItemData>& GetItemData() const { return _itemData; }
  void SetItemData(const ItemData& itemData) { _itemData = itemData; }
  bool IsSkinnedItem() const { return false; }
  bool IsAnimatable() const { return _itemData && _itemData->animatable; }

  // None, with an error in the log, for a thing without an ordinary look.
  std::optional<Promise<>> SetBase(bool visible, bool instant);
  Promise<> SetRepairIndex(int index, bool instant);
  Promise<> CompleteRepair(bool instant);
  void SetSkinData(int index);
  // The countdown of a timed task, above the thing; only the first call counts.
  void ShowIndicator(const std::shared_ptr<ActiveTask>& activeTask);

  // For the two looks: lets the area's touches reach the register, and answers its presses.
  void TakeTouches(InteractionItemRegister& itemRegister);

  Ref<MapItemRepairController> RepairController;
  Ref<MapItemBaseVisualController> BaseVisualController;

 private:
  void HideVisibleBase();
  void OnPressed(ItemVisualBase* piece);

  std::string item;
  Ref<MapAreaComponent> _area;
  std::optional<ItemData> _itemData;
  Ref<GameObject> _timedQuestMapIndicator;
};
