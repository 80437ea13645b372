#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/ui/ListLines.h"

class Rect;
class Scroll;
class Template;

// Shows any number of items in a Scroll, vertically or horizontally. Only visible items have a cell, and a cell is used
// again for other items. So `fill` must set every part of a cell, and switch off the parts that this item doesn't need.
// If a picture arrives later, ask IndexOf whether the cell still shows the same item, or hold a Lease on the cell.
class List final : public Component {
 public:
  struct Source {
    std::function<int()> count;
    std::function<void(GameObject& cell, int index)> fill;
    // Returns the item's length along the list. Without this function, the list measures the filled cell, and follows
    // if the cell grows.
    std::function<float(int index)> size;
    // Returns the path of the template for this item's cell, or an empty text for the list's own template.
    std::function<std::string(int index)> kind;
    // Returns a pointer that identifies the item, whatever its index is. Only works if `size` is set too.
    std::function<const void*(int index)> item;
  };
  // What stays in place on the screen when the list reloads.
  // ToStart: nothing, the list goes to its start.
  // KeepPlace: the first visible item. Without Source::item, the first visible index.
  // KeepEnd: all items, after others were added in front of them.
  enum Place { ToStart, KeepPlace, KeepEnd };

  static void Describe(Description<List>& type);

  // Reloads the list. The list calls these functions for as long as it lives.
  void SetSource(Source newSource);
  void SetCell(std::shared_ptr<const Template> cell);
  // Counts the items again, and fills all visible cells. An inactive list does this when it is next enabled. ShowItem
  // and StickToEnd wait for that too.
  void Reload(Place place = ToStart);
  // Fills the item's cell again, if it has one.
  void Refresh(int index);
  void RefreshAll();
  // Call this after a cell has changed its size, if the list must follow at once and not only at the end of the frame.
  void Resized();

  // Scrolls to an item. The index is clamped. `align` says where the item is in the view then: 0 at the top or left,
  // 0.5 in the middle, 1 at the bottom or right.
  void ShowItem(int index, float align = 0.5f, float seconds = 0);
  // Scrolls to the end. From now on, if the list is at its end when items are added or grow, it stays at the end, as in
  // a chat.
  void StickToEnd(bool on = true);
  bool IsAtEnd() const;

  int Count() const { return count; }
  // The first returns null if the item is out of sight. The second returns the index of the item that a cell shows, or
  // -1. It also takes objects inside a cell.
  GameObject* CellAt(int index) const;
  int IndexOf(const GameObject& cell) const;
  // These two return -1 if no item is visible.
  int FirstVisible() const { return cells.empty() ? -1 : cells.front().index; }
  int LastVisible() const { return cells.empty() ? -1 : cells.back().index; }
  Scroll& GetScroll() const;

  void OnCreated() override;
  void OnEnabled() override { Update(); }
  void OnLateUpdate() override { Update(); }

 private:
  struct Cell {
    Ref<Rect> rect;
    std::string kind;
    // True if the cell is as wide as its lane, less the cell's `margins`.
    bool fills = false;
    Margins margins;
    int index = -1;
    const void* item = nullptr;
    bool stale = true;
  };
  struct Seen {
    const void* item = nullptr;
    float start = 0;
  };
  struct Aim {
    int index = 0;
    float align = 0;
    float seconds = 0;
  };

  int Along() const;
  float Offset() const;
  float View() const;
  float LaneWidth() const;
  void Update();
  void Recount(Place place);
  std::vector<Seen> InSight() const;
  void KeepFirst(const std::vector<Seen>& seen);
  bool Cover();
  bool Measure(int anchor);
  void FitContent();
  void Steer();
  void GoTo(float offset, float seconds);
  void Shift(float units);
  void PlaceCells();

  Cell* FindCell(int index);
  Cell TakeCell(const std::string& kind);
  void GiveBack(size_t place);
  void Fill(int index);
  void SizeCell(const Cell& cell) const;

  std::shared_ptr<const Template> cellTemplate;
  // An inactive object. If the list has no template, its cells are copies of this object.
  Ref<GameObject> sample;
  // Only visible while the list has no items.
  Ref<GameObject> empty;
  float spacing = 0;
  Margins padding;
  // How many items are side by side in each line.
  int lanes = 1;

  Source source;
  Ref<Rect> content;
  mutable Ref<Scroll> scroll;
  ListLines lines;
  int count = 0;
  // Sorted by index.
  std::vector<Cell> cells;
  std::vector<Cell> spare;
  std::optional<Place> reload;
  std::optional<Aim> aim;
  bool aimed = false;
  bool sticky = false;
  bool goesToEnd = false;
  bool misplaced = false;
  bool updating = false;
  float laneWidth = 0;
  float view = 0;
};
