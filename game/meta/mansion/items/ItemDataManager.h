#pragma once

#include <map>
#include <memory>

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/items/ItemData.h"

// Finds the record of a thing by its id, or by its name and area. If two records match, returns the first one.
class ItemDataManager final : public InjectedBaseManager<ItemDataManager> {
 public:
  const std::vector<ItemData>& GetAllItems() const { return _itemDataCollection->itemList; }
  const ItemData* GetItemById(int id) const;
  const ItemData* GetItemByTemplateName(std::string_view templateName, int areaNo) const;
  void Serve(const ItemDataCollection& collection);

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  // A copy of the loaded records, because the maps below hold pointers into it.
  std::unique_ptr<const ItemDataCollection> _itemDataCollection = std::make_unique<ItemDataCollection>();
  std::map<std::string, const ItemData*> itemDataByName;
  std::map<int, const ItemData*> itemDataById;
};
