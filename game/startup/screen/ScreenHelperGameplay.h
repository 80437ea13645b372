#pragma once

#include "engine/objects/Component.h"

class Canvas;
class Rect;

// Places the level's board whenever it is enabled, and on tablets the side panel and the canvas's scale too.
class ScreenHelperGameplay final : public Component {
 public:
  static void Describe(Description<ScreenHelperGameplay>& type);
  // By the shape of the main camera's view.
  static bool IsIpadOrTab();

  void OnEnabled() override;

 private:
  Routine Fit(bool isTablet);

  Ref<Rect> LeftPanel;
  Ref<Canvas> Match3UICanvas;
  Ref<GameObject> Match3Roots;
  float Match3RootsOffset = 0;
  float LeftPanelOffset = 0;
  // Pixels in a unit of the canvas; 0 leaves it as it is.
  float Match3UICanvasScaleFactor = 0;
  float Waitforsetup = 0.2f;
};
