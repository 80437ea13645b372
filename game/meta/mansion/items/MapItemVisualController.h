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

// Holds a thing's record, and switches between its ordinary look and its repair states. Finds the record by the
// template name in the field "item" and by the area.
class MapItemVisualController final : public Component {
 public:
  static void Describe(Description<MapItemVisualController>& type);

  void PreProcess(MapAreaComponent* area);
  std::string ItemTemplateName() const;
  const std::optional<ItemData>& GetItemData() const { return _itemData; }
  void SetItemData(const ItemData& itemData) { _itemData = itemData; }
  bool IsSkinnedItem() const { return false; }
  bool IsAnimatable() const { return _itemData && _itemData->animatable; }

  // Shows or hides the ordinary look. If the thing has none, logs an error and returns no value.
  std::optional<Promise<>> SetBase(bool visible, bool instant);
  Promise<> SetRepairIndex(int index, bool instant);
  Promise<> CompleteRepair(bool instant);
  void SetSkinData(int index);
  // Shows the countdown of a timed task above the thing. Does nothing if the thing has a countdown already.
  void ShowIndicator(const std::shared_ptr<ActiveTask>& activeTask);

  // The ordinary look and the repair states call this, each with its own register. Passes the area's touches to the
  // register, and lets the thing hop when it is pressed.
  void ConnectTouches(InteractionItemRegister& itemRegister);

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
