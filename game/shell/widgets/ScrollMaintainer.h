#pragma once

#include "engine/objects/Component.h"

class Column;
class Fit;
class LineLayout;
class Rect;
class Row;
class Scroll;

// Makes a scroll view as long as its content, within a minimum and a maximum. The view can only be scrolled if its
// content is longer than the maximum.
class ScrollMaintainer final : public Component {
 public:
  static void Describe(Description<ScrollMaintainer>& type);

  void UpdateScroll();
  void SetMaxSize(float size);

  void OnStart() override;

 private:
  // Returns the layout that arranges the content, or null if the template hasn't set all parts.
  LineLayout* Line() const;
  void SetScrolling(int axis, bool on);

  Ref<Scroll> scrollRect;
  Ref<Rect> ScrollParent;
  Ref<Fit> sizeFitter;
  Ref<Row> layoutGroup;
  // The minimum and maximum length. If `IsSetY` is true, they limit the height, in spite of their names.
  float Min_X_Size = 150;
  float Max_X_Size = 999;
  // If true, UpdateScroll sets the height and not the width. It then also adds `OffsetSpace` to the content's height.
  bool IsSetY = false;
  Ref<Column> VerticallayoutGroup;
  float OffsetSpace = 154;
  bool hasUpdated = false;
};
