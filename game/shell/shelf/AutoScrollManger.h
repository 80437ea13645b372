#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

class AutoScrollDotManager;
class Scroll;

NAMED_ENUM(SnapDirection, Horizontal = 0, Vertical = 1);

// A carousel: turns to the next page every few seconds, and to the nearest one when a drag ends.
class AutoScrollManger final : public Component {
 public:
  static void Describe(Description<AutoScrollManger>& type);
  // So many evenly spaced values from one to the other, with both ends.
  static std::vector<float> linspace(float startval, float endval, int steps);

  // The page that the view is near; 0 between two.
  int GetCurrentIndex() const;

  void OnStart() override;
  void OnUpdate() override;
  void OnDisabled() override { isDraged = false; }

 private:
  void OnBeginDrag();
  void OnEndDrag();
  bool CanSnap() const;
  float Position() const;
  Routine Snap(float target, float seconds);

  Ref<AutoScrollDotManager> dotManger;
  Ref<Scroll> scrollRect;
  SnapDirection direction = SnapDirection::Horizontal;
  int itemCount = 0;
  Curve curve = Curve::Line(0, 0, 1, 1);
  float timeAfterAutoChange = 4;
  float currectTime = 0;
  std::vector<float> valuesToAutoScroll;
  // Where the next automatic turn goes.
  int currentIndex = 0;
  bool isDraged = false;
};
