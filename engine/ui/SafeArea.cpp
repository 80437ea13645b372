/*
 * Turns the unsafe widths at the sides into anchors, whenever the device changes or the component
 * is enabled.
 */
#include "engine/ui/SafeArea.h"

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"

REGISTER(SafeArea);

void SafeArea::Describe(Description<SafeArea>& type) { type.Field("symmetric", &SafeArea::symmetric); }

void SafeArea::OnCreated() { Device::OnChanged.Add(this, &SafeArea::Follow); }

void SafeArea::Follow() {
  if (!IsRunning()) return;
  const Device& device = Device::Current();
  float left = device.unsafe.left / float(device.width);
  float right = device.unsafe.right / float(device.width);
  // With 100 of 2000 pixels unsafe at the left only, the anchors go from 0.05 to 0.95, not to 1.
  if (symmetric) left = right = std::max(left, right);
  Object().GetOrAdd<Rect>().SetAnchors({{left, 0}, {1 - right, 1}});
}
