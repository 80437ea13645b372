/*
 * Narrows a panel by moving its horizontal anchors, while its vertical anchors span the full
 * height. Shortly after the start, SimulateNotch turns fixed shares of the screen into a pixel box
 * and passes it to ApplySafeArea. Refresh takes the same path with the box that the device
 * reports, so whichever ran last decides the panel's width.
 */
#include "game/startup/shelf/SafeArea.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Rect.h"
#include "game/core/services/DebugClass.h"

namespace Kovrin {

namespace {

constexpr float kFittingDelay = 0.1f;
// These two are shares of the screen's size.
constexpr Vec2 kNotchCorner{0.054187194f, 0.056f};
constexpr Vec2 kNotchSize{0.89162564f, 0.944f};

[[maybe_unused]] const bool kRegistered = TypeInfo::Register("NotchSafeArea", typeid(SafeArea), &TypeOf<SafeArea>);

}  // namespace

void SafeArea::Describe(Description<SafeArea>& type) {
  type.Field("IsTabOrIpad", &SafeArea::IsTabOrIpad)
      .Field("LeftMargin", &SafeArea::LeftMargin)
      .Field("RightMargin", &SafeArea::RightMargin)
      .Field("Panel", &SafeArea::Panel);
}

void SafeArea::OnStart() {
  Tween::After(this, kFittingDelay, [this] { SimulateNotch(); });
}

void SafeArea::ApplySafeArea(const Box& area) {
  if (!Panel) Panel = &Object().GetOrAdd<Rect>();
  const float width = float(Device::Current().width);
  // Anchors are shares of the screen's width, so pixels are divided by it. With a width of 1000,
  // an area from 50 to 950 and margins of 10 and -10, they become 0.06 and 0.94.
  Panel->SetAnchors({{(area.min.x + LeftMargin) / width, 0}, {(area.max.x + RightMargin) / width, 1}});
}

void SafeArea::SimulateNotch() {
  const GameObject* const parent = Object().Parent();
  DebugClass::DebugNormalMessage("Safe Area SimulateNotch ", Object().Name(), " child of ",
                                 parent ? parent->Name() : "");
  const Vec2 screen(float(Device::Current().width), float(Device::Current().height));
  // On a screen 1000 pixels wide the box runs from about 54 to about 946.
  ApplySafeArea({screen * kNotchCorner, screen * (kNotchCorner + kNotchSize)});
}

void SafeArea::Refresh() { ApplySafeArea(Device::Current().SafeArea()); }

}  // namespace Kovrin
