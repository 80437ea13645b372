#pragma once

#include <string>
#include <string_view>
#include <vector>

template <class T>
class Description;

// The record of a thing in one of the rooms.
struct ItemData {
  static void Describe(Description<ItemData>& type);

  int id = 0;
  int areaNo = 0;
  int price = 0;
  std::string name;
  std::string templateName;
  bool skinnable = false;
  // True if the thing reacts to touches, and changes its look with an animation.
  bool animatable = false;
  int referenceItemId = 0;
};

struct ItemDataCollection {
  static constexpr char kPath[] = "_sources/collections/Items";

  static void Describe(Description<ItemDataCollection>& type);

  // These two return the first match, or null.
  const ItemData* GetItemById(int id) const;
  const ItemData* GetItemByTemplateName(int areaNo, std::string_view templateName) const;

  std::vector<ItemData> itemList;
};
