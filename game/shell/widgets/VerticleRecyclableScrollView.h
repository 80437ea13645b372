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

// Any number of items with a fixed number of cells, which move from one end to the other as it scrolls. Despite its
// name it runs from left to right, and a cell's "height" is its width. Cells hang on the content's left edge.
// Each time it is enabled it begins at the first item.
class VerticleRecyclableScrollView : public Component {
 public:
  static void Describe(Description<VerticleRecyclableScrollView>& type);

  // From left to right, and the items that the first and the last one show.
  const std::deque<Ref<Rect>>& Cells() const { return cells; }
  IntRange CellViewRange() const { return cellViewRange; }

  void OnEnabled() override;

 protected:
  virtual void InitializeScrollView();
  virtual void InitializeScrollStartPosition();
  virtual int GetListCount() const = 0;
  virtual void SetCell(Rect& cell, int index) = 0;
  virtual void SetViewHeight();
  // The template's width and height.
  virtual float GetCellHeight() const { return cellSize.x; }
  virtual float GetCellWidth() const { return cellSize.y; }
  virtual void CheckForListRecycle();

  float GetTopPadding() const { return topPadding; }
  float GetSpacing() const { return spacing; }

  Ref<Rect> scrollViewViewportTranform;
  Ref<Rect> scrollViewContentTranform;
  TemplatePtr targetUICellTemplate;
  int numberOfWorkingInstances = 0;
  // A first cell to the left of the one, and a last cell to the right of the other, goes to the other end.
  Ref<Rect> topMostPositionReference;
  Ref<Rect> bottomMostPositionReference;
  // The widths of these objects move the first cell, and lengthen the content.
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
