#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/SubtreeEffect.h"
#include "engine/math/Transform.h"

class Cutout;
class Drawable;

// All scenes in the order of drawing, for all cameras at once. Filling it again allocates nothing unless there is more
// to hold. Its pointers are good until the tree changes.
class DrawList {
 public:
  // A drawable; or a Cutout, whose `inside` items follow it; or, with neither, an object that was asked for.
  struct Item {
    bool IsDrawnBy(const Camera& camera) const;
    // What crops and the viewport leave, in the pixels that `toPixels` maps the world to.
    Box Clip(const Transform& toPixels, const Box& viewport) const;

    GameObject* object = nullptr;
    Drawable* drawable = nullptr;
    const Cutout* cutout = nullptr;
    size_t inside = 0;
    bool isShape = false;
    bool isShownShape = false;
    Inherited inherited;
  };

  // With what draws and is not wholly transparent.
  void FillWithDrawables();
  // With these objects only, which must be sorted by their addresses.
  void FillWith(std::span<GameObject* const> objects);

  // From back to front.
  std::span<const Item> Items() const { return items; }

 private:
  struct Place;

  // An item, a group of entries that sort as one, or both.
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
