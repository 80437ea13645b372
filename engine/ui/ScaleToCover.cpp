/*
 * Scales its object evenly so that it covers the canvas, at the start and after each device
 * change.
 */
#include "engine/ui/ScaleToCover.h"

#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

REGISTER(ScaleToCover);

void ScaleToCover::OnStart() {
  Device::OnChanged.Add(this, &ScaleToCover::OnResized);
  OnResized();
}

void ScaleToCover::OnResized() {
  const Canvas* const canvas = Canvas::Of(Object());
  const Vec2 own = Object().GetOrAdd<Rect>().Size();
  if (!canvas || own.x <= 0 || own.y <= 0) return;
  // The larger ratio leaves no gap: 1000 x 1000 on a 1920 x 1080 canvas gets 1.92.
  Object().SetLocalScale(std::max(canvas->Size().x / own.x, canvas->Size().y / own.y));
}
