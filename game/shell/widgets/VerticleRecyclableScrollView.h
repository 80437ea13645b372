#pragma once

#include <deque>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

class Rect;
class Scroll;

struct IntRange {
  int x = 0;
  int y = 0;
};

// A list that shows any number of items with a few cells. When a cell scrolls out of view at one end, it moves to the
// other end and shows the next item there. Each time the list is enabled, it begins at the first item.
// Despite its name the list scrolls sideways, and what is called a cell's "height" here is its width. The template of a
// cell must be anchored to the left edge of the content.
class VerticleRecyclableScrollView : public Component {
 public:
  static void Describe(Description<VerticleRecyclableScrollView>& type);

  // The first returns the cells from left to right. The second returns which items the first and the last cell show.
  const std::deque<Ref<Rect>>& Cells() const { return cells; }
  IntRange CellViewRange() const { return cellViewRange; }

  void OnEnabled() override;

 protected:
  virtual void InitializeScrollView();
  virtual void InitializeScrollStartPosition();
  virtual int GetListCount() const = 0;
  virtual void SetCell(Rect& cell, int index) = 0;
  virtual void SetViewHeight();
  // These two return the width and the height of a cell, in this order.
  virtual float GetCellHeight() const { return cellSize.x; }
  virtual float GetCellWidth() const { return cellSize.y; }
  virtual void CheckForListRecycle();

  float GetTopPadding() const { return topPadding; }
  float GetSpacing() const { return spacing; }

  Ref<Rect> scrollViewViewportTranform;
  Ref<Rect> scrollViewContentTranform;
  TemplatePtr targetUICellTemplate;
  int numberOfWorkingInstances = 0;
  // If the first cell is to the left of topMostPositionReference, it moves to the right end. If the last cell is to the
  // right of bottomMostPositionReference, it moves to the left end.
  Ref<Rect> topMostPositionReference;
  Ref<Rect> bottomMostPositionReference;
  // The first cell starts further right by the widths of all `topObjects`. The content is longer by the widths of all
  // `extraObjectsToConsiderInHeight`.
  std::vector<Ref<Rect>> topObjects;
  std::vector<Ref<Rect>> extraObjectsToConsiderInHeight;
  float topPadding = 0;
  float bottomPadding = 0;
  float spacing = 0;
  std::deque<Ref<Rect>> cells;
  IntRange cellViewRange;
  Ref<Scroll> scrollViewOfRect;
  bool isViewInitialized = false;

 private:
  void OnScrolled();
  bool RecycleFirst();
  bool RecycleLast();
  void Show(Rect& cell, int index, float x);

  Vec2 cellSize;
};
