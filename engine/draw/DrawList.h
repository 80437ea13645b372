#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/SubtreeEffect.h"
#include "engine/math/Transform.h"

class Cutout;
class Drawable;

// Lists what is to be drawn in all scenes, in the order of drawing. One list serves all cameras. The pointers in it are
// valid until an object or component is added, moved or destroyed. To avoid allocations, fill the same list again in
// each frame.
class DrawList {
 public:
  // One of three things:
  //
  //   a drawable
  //   a Cutout; the next `insideCount` items lie inside it
  //   an object that FillWith was asked to list, if `drawable` and `cutout` are null
  struct Item {
    bool IsDrawnBy(const Camera& camera) const;
    // Returns the part of `viewport` that the crops above the item leave visible. `toPixels` converts from the world to
    // pixels.
    Box Clip(const Transform& toPixels, const Box& viewport) const;

    GameObject* object = nullptr;
    Drawable* drawable = nullptr;
    const Cutout* cutout = nullptr;
    size_t insideCount = 0;
    bool isShape = false;
    bool isShownShape = false;
    Inherited inherited;
  };

  // Lists all running drawables, except fully transparent ones.
  void FillWithDrawables();
  // Lists only these objects. They must be sorted by address.
  void FillWith(std::span<GameObject* const> objects);

  // From back to front.
  std::span<const Item> Items() const { return items; }

 private:
  struct Place;

  // An item, or a group of entries that are sorted as one. A Cutout is both.
  struct Entry {
    Item item;
    uint32_t innerGroup = 0;
  };
  struct Key {
    uint64_t groupAndLayer;
    uint64_t orderAndEntry;
    auto operator<=>(const Key&) const = default;
  };

  void Fill();
  void Visit(GameObject& object, const Place& above);
  void OpenGroup(GameObject& object, const Cutout* cutout, Place& place);
  void Add(const Entry& entry, const Place& place);
  void Emit(uint32_t group);

  bool wantsDrawables = true;
  std::span<GameObject* const> wanted;
  uint32_t lastGroup = 0;
  std::vector<Entry> entries;
  std::vector<Key> keys;
  std::vector<Key> lastKeys;
  std::vector<Key> sortedKeys;
  std::vector<Item> items;
};
