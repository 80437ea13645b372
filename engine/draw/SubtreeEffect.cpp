/*
 * Finds the box to fill: a given size wins even on a widget, whose rectangle is then ignored.
 */
#include "engine/draw/SubtreeEffect.h"

#include "engine/objects/GameObject.h"

std::optional<Box> WidgetBox::Of(const GameObject& object, std::optional<Vec2> size) {
  if (size) return Box::Around({}, *size);
  const WidgetBox* const widget = object.Get<WidgetBox>();
  return widget ? std::optional(widget->LocalBox()) : std::nullopt;
}
