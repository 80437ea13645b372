#include "engine/draw/Drawable.h"

#include "engine/draw/Sorting.h"
#include "engine/objects/GameObject.h"

void Drawable::Describe(Description<Drawable>& type) {
  type.Field("color", &Drawable::color)
      .Field("alpha", &Drawable::alpha)
      .Field("touch", &Drawable::touch)
      .Field("grey", &Drawable::grey)
      .Field("flash", &Drawable::flash)
      .Field("blend", &Drawable::blend)
      .Field("look", &Drawable::look);
}

void Drawable::Property::Describe(Description<Property>& type) {
  type.Field("name", &Property::name).Field("number", &Property::number).Field("color", &Property::color);
}

Box Drawable::Bounds() const {
  // Get the box first: for a widget, this also updates its position, which WorldTransform needs.
  const Box local = LocalBounds();
  return Object().WorldTransform().Bounds(local);
}

float Drawable::GetLook(std::string_view property) const {
  if (property == "grey") return grey;
  if (property == "flash") return flash;
  if (property == "blend") return float(blend);
  const Property* const found = FindProperty(property);
  return found ? found->number : 0;
}

void Drawable::SetLook(std::string_view property, float value) {
  if (property == "grey") return SetGrey(value);
  if (property == "flash") return SetFlash(value);
  if (property == "blend")
    return SetBlend(BlendMode(std::clamp<long>(std::lround(value), 0, long(BlendMode::Multiply))));
  PropertyToSet(property).number = value;
}

Color Drawable::GetLookColor(std::string_view property) const {
  const Property* const found = FindProperty(property);
  return found ? found->color : Color::White();
}

void Drawable::SetLookColor(std::string_view property, Color value) { PropertyToSet(property).color = value; }

std::string Drawable::SortingLayer() const { return Sorting::LayerOf(Object()); }

void Drawable::SetSortingLayer(std::string_view layer) { Sorting::Of(Object()).SetLayer(layer); }

int Drawable::SortingOrder() const { return Sorting::OrderOf(Object()); }

void Drawable::SetSortingOrder(int order) { Sorting::Of(Object()).SetOrder(order); }

const Drawable::Property* Drawable::FindProperty(std::string_view name) const {
  const auto found = std::ranges::find(look, name, &Property::name);
  return found == look.end() ? nullptr : &*found;
}

Drawable::Property& Drawable::PropertyToSet(std::string_view name) {
  const auto found = std::ranges::find(look, name, &Property::name);
  return found == look.end() ? look.emplace_back(Property{std::string(name)}) : *found;
}
