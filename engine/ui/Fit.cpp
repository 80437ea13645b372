/*
 * Holds the settings by which a widget influences its layout, and reports each change to the
 * layout. Changed fields, enabling, disabling and the setters all go through Changed. Limited,
 * Ratio and SizeIn work out their numbers on demand and store nothing.
 */
#include "engine/ui/Fit.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Rect.h"

REGISTER(Fit);
REGISTER(AspectFit);
REGISTER(LayoutItem);

void LayoutSetting::Describe(Description<LayoutSetting>& type) { type.AfterChange(&LayoutSetting::Changed); }

void LayoutSetting::OnCreated() { Object().GetOrAdd<Rect>(); }

void LayoutSetting::Changed() {
  Layout::PlacementChanged(Object());
  // PlacementChanged tells the parent only about children that the parent's layout places. Also tell the parent about a
  // child that has just been set to "ignore".
  if (Object().IsAlive() && Object().Parent()) Layout::Changed(*Object().Parent());
}

void Fit::Describe(Description<Fit>& type) {
  type.Base<LayoutSetting>()
      .Field("width", &Fit::width)
      .Field("height", &Fit::height)
      .Field("min", &Fit::min)
      .Field("max", &Fit::max);
}

float Fit::Limited(int axis, float length) const {
  // A max of 0 means no upper limit. The min is applied last and so wins over a smaller max: with
  // min 100 and max 80, a length of 90 becomes 100.
  return std::max(max[axis] > 0 ? std::min(length, max[axis]) : length, min[axis]);
}

void AspectFit::Describe(Description<AspectFit>& type) {
  type.Base<LayoutSetting>().Field("mode", &AspectFit::mode).Field("ratio", &AspectFit::ratio);
}

float AspectFit::Ratio() const {
  if (ratio > 0) return ratio;
  const LayoutElement* const content = Object().Get<LayoutElement>();
  const Vec2 size = content ? content->PreferredSize(LayoutElement::kUnbounded) : Vec2();
  // Falls back to a square if there is no content or it has no area, which also avoids a division
  // by 0.
  return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

void AspectFit::SetMode(Mode value) {
  mode = value;
  Changed();
}

Vec2 AspectFit::SizeIn(Vec2 room) const {
  const float shape = Ratio();
  // In a room of 400 x 300 with ratio 2, the width allows a height of 200. Inside takes 200 and
  // gives 400 x 200, Cover takes 300 and gives 600 x 300.
  const float height = mode == Mode::Cover ? std::max(room.y, room.x / shape) : std::min(room.y, room.x / shape);
  return Vec2(shape, 1) * std::max(height, 0.0f);
}

void LayoutItem::Describe(Description<LayoutItem>& type) {
  type.Base<LayoutSetting>()
      .Field("ignore", &LayoutItem::ignore)
      .Field("flexible", &LayoutItem::flexible)
      .Field("yields", &LayoutItem::yields)
      .Field("min", &LayoutItem::min)
      .Field("preferred", &LayoutItem::preferred);
}

void LayoutItem::SetPreferred(Vec2 size) {
  preferred = size;
  Changed();
}
