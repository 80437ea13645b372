#pragma once

#include <string>
#include <string_view>
#include <vector>

template <class T>
class Description;

// A thing that stands in one of the rooms.
struct ItemData {
  static void Describe(Description<ItemData>& type);

  int id = 0;
  int areaNo = 0;
  int price = 0;
  std::string name;
  std::string templateName;
  bool skinnable = false;
  // The thing answers a touch, and changes its look with an animation.
  bool animatable = false;
  int referenceItemId = 0;
};

struct ItemDataCollection {
  static constexpr char kPath[] = "_sources/collections/Items";

  static void Describe(Description<ItemDataCollection>& type);

  // The first that fits, or none.
  const ItemData* GetItemById(int id) const;
  const ItemData* GetItemByTemplateName(int areaNo, std::string_view templateName) const;

  std::vector<ItemData> itemList;
};
