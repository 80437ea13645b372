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

// Any number of items in a Scroll, upright or across, with cells for the visible ones only. Cells are used again, so
// `fill` must set every part of one, also what is off; a picture that arrives late asks IndexOf, or holds a Lease.
class List final : public Component {
 public:
  struct Source {
    std::function<int()> count;
    std::function<void(GameObject& cell, int index)> fill;
    // The item's length along the list. Without it the filled cell is measured, and followed when it grows.
    std::function<float(int index)> size;
    // The path of the item's template; empty for the list's own.
    std::function<std::string(int index)> kind;
    // What tells an item from the others, whatever its index. It needs `size`.
    std::function<const void*(int index)> item;
  };
  // KeepPlace: the first visible item stays where it is, or without `item` whatever has its index.
  // KeepEnd: the items stay, after more were put before them.
  enum Place { ToStart, KeepPlace, KeepEnd };

  static void Describe(Description<List>& type);

  // Reloads. The functions are called for as long as the list lives.
  void SetSource(Source newSource);
  void SetCell(std::shared_ptr<const Template> cell);
  // Counts anew and fills all visible cells. On an inactive list it happens when that is next enabled, as does what
  // ShowItem and StickToEnd ask for.
  void Reload(Place place = ToStart);
  // Fills that item again if it has a cell.
  void Refresh(int index);
  void RefreshAll();
  // A cell has changed its size: takes that in now rather than at the end of the frame.
  void Resized();

  // The index is clamped. `align` 0 puts the item at the top or left, 0.5 in the middle, 1 at the end.
  void ShowItem(int index, float align = 0.5f, float seconds = 0);
  // Goes to the end. From now on, whenever it rests there, it stays at the end as items come or grow.
  void StickToEnd(bool on = true);
  bool IsAtEnd() const;

  int Count() const { return count; }
  // None for an item that is out of sight, and -1 for a cell that shows none. Something below a cell counts as it.
  GameObject* CellAt(int index) const;
  int IndexOf(const GameObject& cell) const;
  // -1 while there are none.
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
    // The cell takes the whole width of its lane, within its margins.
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
  // An inactive object that is copied, in place of a template.
  Ref<GameObject> sample;
  // Shown while there are no items.
  Ref<GameObject> empty;
  float spacing = 0;
  Margins padding;
  // Items side by side in each line.
  int lanes = 1;

  Source source;
  Ref<Rect> content;
  mutable Ref<Scroll> scroll;
  ListLines lines;
  int count = 0;
  // In the order of their indices.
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
