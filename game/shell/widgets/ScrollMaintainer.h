#pragma once

#include "engine/objects/Component.h"

class Column;
class Fit;
class LineLayout;
class Rect;
class Row;
class Scroll;

// Makes a scroll view as long as its content, between two limits; it scrolls only beyond the upper one.
class ScrollMaintainer final : public Component {
 public:
  static void Describe(Description<ScrollMaintainer>& type);

  void UpdateScroll();
  void SetMaxSize(float size);

  void OnStart() override;

 private:
  // The layout along its axis; none while any reference is missing.
  LineLayout* Line() const;
  void SetScrolling(int axis, bool on);

  Ref<Scroll> scrollRect;
  Ref<Rect> ScrollParent;
  Ref<Fit> sizeFitter;
  Ref<Row> layoutGroup;
  // For either axis.
  float Min_X_Size = 150;
  float Max_X_Size = 999;
  // Works on the height, not the width, and adds OffsetSpace to the content's.
  bool IsSetY = false;
  Ref<Column> VerticallayoutGroup;
  float OffsetSpace = 154;
  bool hasUpdated = false;
};
