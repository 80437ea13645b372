#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/objects/Component.h"

class AutoScrollDotManager;
class Scroll;

NAMED_ENUM(SnapDirection, Horizontal = 0, Vertical = 1);

// A carousel. Turns to the next page every few seconds. When the player has dragged it, turns to the nearest page.
class AutoScrollManger final : public Component {
 public:
  static void Describe(Description<AutoScrollManger>& type);
  // Returns `steps` evenly spaced values from `startval` up to `endval`, including both.
  static std::vector<float> linspace(float startval, float endval, int steps);

  // Returns the page that the view is near, or 0 if it is between two pages.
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
  // The page to which the next automatic turn leads.
  int currentIndex = 0;
  bool isDraged = false;
};
