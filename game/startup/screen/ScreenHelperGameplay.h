#pragma once

#include "engine/objects/Component.h"

class Canvas;
class Rect;

// Moves the level's board to its place. On tablets it also moves the side panel and scales the canvas.
class ScreenHelperGameplay final : public Component {
 public:
  static void Describe(Description<ScreenHelperGameplay>& type);
  // Decides by the aspect ratio of the main camera.
  static bool IsIpadOrTab();

  void OnEnabled() override;

 private:
  Routine Fit(bool isTablet);

  Ref<Rect> LeftPanel;
  Ref<Canvas> Match3UICanvas;
  Ref<GameObject> Match3Roots;
  float Match3RootsOffset = 0;
  float LeftPanelOffset = 0;
  // How many pixels a unit of the canvas has. 0 leaves the canvas as it is.
  float Match3UICanvasScaleFactor = 0;
  float Waitforsetup = 0.2f;
};
