/*
 * Limits the area in which an object and its descendants show to the world box around its
 * rectangle.
 */
#include "engine/draw/Crop.h"

#include "engine/objects/GameObject.h"

REGISTER(Crop);

void Crop::Describe(Description<Crop>& type) { type.Field("size", &Crop::size).Field("margins", &Crop::margins); }

Box Crop::LocalBox() const {
  const Box box = WidgetBox::Of(Object(), size).value_or(Box());
  const Vec2 corner = box.min + Vec2(margins.left, margins.bottom);
  // Margins wider than the box leave a size of zero, not swapped edges.
  return {corner, {std::max(corner.x, box.max.x - margins.right), std::max(corner.y, box.max.y - margins.top)}};
}

void Crop::Affect(Inherited& inherited) const {
  const Box local = LocalBox();
  const Box box = Object().WorldTransform().Bounds(local);
  const Box cut = inherited.crop ? box.CutTo(*inherited.crop) : box;
  // Keeps an empty result as a box without area.
  inherited.crop = cut.IsEmpty() ? Box{cut.min, cut.min} : cut;
}
