/*
 * Fits panels into the safe part of the screen by setting their anchors. The panels are in a
 * static list, so RegisterRectTransform may add some before Initialise has run, and the first
 * Refresh then fits them too. After that, each device change and each new panel refreshes the
 * whole list.
 */
#include "game/minigames/kit/pages/NotchSaveArea.h"

#include <algorithm>

#include "engine/math/Box.h"
#include "engine/run/Device.h"
#include "engine/ui/Anchors.h"
#include "engine/ui/Rect.h"

namespace tilematch {

REGISTER(NotchSaveArea);

void NotchSaveArea::Describe(Description<NotchSaveArea>& type) {
  type.Field("safePanels", &NotchSaveArea::safePanels)
      .Field("conformX", &NotchSaveArea::conformX)
      .Field("conformY", &NotchSaveArea::conformY);
}

void NotchSaveArea::Initialise() {
  notchSaveArea = this;
  registeredTransforms.insert(registeredTransforms.end(), safePanels.begin(), safePanels.end());
  Device::OnChanged.Add(this, &NotchSaveArea::Refresh);
  Refresh();
}

void NotchSaveArea::RegisterRectTransform(Rect& rect) {
  registeredTransforms.push_back(&rect);
  if (notchSaveArea) notchSaveArea->Refresh();
}

float NotchSaveArea::BottomOffset(Vec2 safeAreaSize) {
  // Narrow safe areas get a taller strip: 1000 by 2000 gives 380 - 250 = 130, while 1200 by 1600
  // gives 5, which is raised to 100.
  return std::clamp(380 - 500 * safeAreaSize.x / safeAreaSize.y, 100.0f, 200.0f);
}

void NotchSaveArea::Refresh() {
  const Vec2 screen(float(Device::Current().width), float(Device::Current().height));
  // The sizes are divisors below, so a screen without a size is skipped.
  if (screen.x < 1 || screen.y < 1) return;
  const Box safe = Device::Current().SafeArea();
  Anchors anchors = Anchors::Full();
  for (const int axis : {0, 1}) {
    if (!(axis == 0 ? conformX : conformY)) continue;
    anchors.min[axis] = safe.min[axis] / screen[axis];
    anchors.max[axis] = safe.max[axis] / screen[axis];
  }
  anchors.min.y += BottomOffset(safe.Size()) / screen.y;
  if (std::min({anchors.min.x, anchors.min.y, anchors.max.x, anchors.max.y}) < 0) return;
  // The static list can outlive its panels, so dead references go before the loop uses them.
  std::erase_if(registeredTransforms, [](const Ref<Rect>& rect) { return !rect; });
  for (Rect* const rect : registeredTransforms) rect->SetAnchors(anchors);
}

}  // namespace tilematch
