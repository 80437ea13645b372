/*
 * Gathers the children that a layout places and answers how large each wants to be. A child
 * becomes an item if it is active, has a Rect and isn't ignored by an enabled LayoutItem. Items
 * reads these settings afresh at each call, and the derived layouts fill in the final size.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rect.h"

namespace {

const LayoutItem* ItemOf(const GameObject& child) {
  const LayoutItem* const item = child.Get<LayoutItem>();
  return item && item->IsEnabled() ? item : nullptr;
}

bool TakesPart(const GameObject& child) {
  const LayoutItem* const item = ItemOf(child);
  return child.IsActive() && !(item && item->IsIgnored());
}

}  // namespace

void LayoutGroup::Describe(Description<LayoutGroup>& type) {
  type.Base<LayoutSetting>()
      .Field("padding", &LayoutGroup::padding)
      .Field("align", &LayoutGroup::align)
      .Field("reverse", &LayoutGroup::reverse);
}

LayoutGroup* LayoutGroup::Of(const GameObject& object) {
  LayoutGroup* const group = object.Get<LayoutGroup>();
  return group && group->IsEnabled() ? group : nullptr;
}

LayoutGroup* LayoutGroup::Arranging(const GameObject& child) {
  return child.Parent() && TakesPart(child) ? Of(*child.Parent()) : nullptr;
}

void LayoutGroup::SetAlign(Vec2 spot) {
  align = spot;
  Changed();
}

std::vector<LayoutGroup::Item> LayoutGroup::Items() const {
  std::vector<Item> items;
  for (const auto& child : Object().ChildList()) {
    Rect* const rect = child->Get<Rect>();
    if (!rect || !TakesPart(*child)) continue;
    const LayoutItem* const item = ItemOf(*child);
    items.push_back(item ? Item{rect, item->Flexible(), item->Yields(), item->Min(), item->Preferred()} : Item{rect});
  }
  if (reverse) std::ranges::reverse(items);
  return items;
}

float LayoutGroup::Item::Width(float room) const {
  // A negative preferred length means that none is set, so the widget itself is asked. A child
  // that yields is asked without a limit, because it can be shrunk later. The minimum wins: a
  // preferred width of 80 with a minimum of 100 gives 100.
  return std::max(
      preferred.x >= 0 ? preferred.x : Layout::WantedWidth(*rect, yields ? LayoutElement::kUnbounded : room), min.x);
}

float LayoutGroup::Item::Height(float width) const {
  return std::max(preferred.y >= 0 ? preferred.y : Layout::WantedHeight(*rect, width), min.y);
}
