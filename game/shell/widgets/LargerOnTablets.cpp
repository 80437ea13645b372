/*
 * Derives a scale from the screen's proportions, at the start and whenever the device changes.
 */
#include "game/shell/widgets/LargerOnTablets.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"

REGISTER(LargerOnTablets);

namespace {

constexpr float kPhone = 9.0f / 16;
constexpr float kLargest = 1.2f;

}  // namespace

void LargerOnTablets::OnCreated() { Device::OnChanged.Add(this, &LargerOnTablets::Follow); }

void LargerOnTablets::Follow() {
  const Device& device = Device::Current();
  // A screen of 1600 by 1000 gives 0.625 / 0.5625 = 1.11. One of 4:3 gives 1.33, which is cut to
  // 1.2.
  const float scale = std::clamp(float(device.height) / float(device.width) / kPhone, 1.0f, kLargest);
  Object().SetLocalScale(scale);
  Rect& rect = *Object().Get<Rect>();
  Anchors anchors = rect.GetAnchors();
  // At scale 1.2 the edge is 0.083. The anchors then span 0.833 of the parent, and 0.833 * 1.2 is
  // 1 again.
  const float edge = 0.5f - 0.5f / scale;
  for (const int axis : {0, 1}) {
    if (!anchors.Stretches(axis)) continue;
    anchors.min[axis] = edge;
    anchors.max[axis] = 1 - edge;
  }
  rect.SetAnchors(anchors);
}
