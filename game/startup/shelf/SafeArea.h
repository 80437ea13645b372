#pragma once

#include "engine/math/Box.h"
#include "engine/objects/Component.h"

class Rect;

namespace Kovrin {

// Narrows a panel to a fixed notch rectangle on every device, 0.1 s after its start. Templates call it "NotchSafeArea";
// the engine's SafeArea follows the device's real notches instead.
class SafeArea final : public Component {
 public:
  static void Describe(Description<SafeArea>& type);

  // In pixels. Only the left and the right edge count.
  void ApplySafeArea(const Box& area);
  void SimulateNotch();
  // Applies what the device reports.
  void Refresh();

  void OnStart() override;

  bool IsTabOrIpad = false;
  // Pixels by which each edge moves to the right.
  float LeftMargin = 0;
  float RightMargin = 0;
  // The rectangle that is fitted; this object's own unless another is named.
  Ref<Rect> Panel;
};

}  // namespace Kovrin
