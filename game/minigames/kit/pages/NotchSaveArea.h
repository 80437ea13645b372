#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

class Rect;

namespace tilematch {

// Keeps panels out of the screen's notches, and out of a strip along the bottom. The panels must fill the canvas.
class NotchSaveArea final : public Component {
 public:
  static void Describe(Description<NotchSaveArea>& type);

  void Initialise();
  static void RegisterRectTransform(Rect& rect);
  // The height of the strip along the bottom, in pixels.
  static float BottomOffset(Vec2 safeAreaSize);

 private:
  void Refresh();

  static inline Ref<NotchSaveArea> notchSaveArea;
  static inline std::vector<Ref<Rect>> registeredTransforms;
  std::vector<Ref<Rect>> safePanels;
  bool conformX = true;
  bool conformY = true;
};

}  // namespace tilematch
