#pragma once

#include "engine/math/Box.h"
#include "engine/objects/Component.h"

class Rect;

namespace Kovrin {

// Makes a panel narrower, as if every device had the same notch. This happens 0.1 s after the start. Templates call
// this class "NotchSafeArea". The engine's SafeArea follows the device's real notches instead.
class SafeArea final : public Component {
 public:
  static void Describe(Description<SafeArea>& type);

  // `area` is in pixels. Only its left and its right edge count.
  void ApplySafeArea(const Box& area);
  void SimulateNotch();
  // Applies the safe area that the device reports.
  void Refresh();

  void OnStart() override;

  bool IsTabOrIpad = false;
  // These two move the left and the right edge to the right, in pixels.
  float LeftMargin = 0;
  float RightMargin = 0;
  // The panel that is made narrower. By default it belongs to this object.
  Ref<Rect> Panel;
};

}  // namespace Kovrin
