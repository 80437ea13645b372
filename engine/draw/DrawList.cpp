#include "engine/draw/DrawList.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Cutout.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Sorting.h"
#include "engine/draw/SortingLayers.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"

namespace {

constexpr uint32_t kTopGroup = 0;

enum Role : unsigned {
  kDraws = 1,
  kAffects = 2,
  kIsWidget = 4,
  kSorts = 8,
  kGroups = 16,
  kCutsOut = 32,
  kIsShape = 64
};

template <class T>
unsigned RoleIf(const Component& component, Role role) {
  return dynamic_cast<const T*>(&component) ? role : 0u;
}

// What each component class does for drawing, as a set of Roles. Each class is examined only once, because a
// dynamic_cast of every component in every frame would take longer than drawing.
PerApp<std::unordered_map<const TypeInfo*, unsigned>> rolesOfClasses;

unsigned RolesOf(const Component& component) {
  const auto [entry, isNew] = rolesOfClasses->try_emplace(&component.Type());
  if (isNew) {
    entry->second = RoleIf<Drawable>(component, kDraws) | RoleIf<SubtreeEffect>(component, kAffects) |
                    RoleIf<WidgetBox>(component, kIsWidget) | RoleIf<Sorting>(component, kSorts) |
                    RoleIf<SortingGroup>(component, kGroups) | RoleIf<Cutout>(component, kCutsOut) |
                    RoleIf<CutoutShape>(component, kIsShape);
  }
  return entry->second;
}

// What the running components of one object do for drawing.
struct Parts {
  Parts(const GameObject& object, Inherited& inherited) {
    for (const auto& component : object.Components()) {
      if (!component->IsRunning()) continue;
      const unsigned own = RolesOf(*component);
      roles |= own;
      if (own & kAffects) dynamic_cast<const SubtreeEffect&>(*component).Affect(inherited);
      if (own & kSorts) sorting = static_cast<const Sorting*>(component.get());
      if (own & kCutsOut) cutout = static_cast<const Cutout*>(component.get());
      if (own & kIsShape) shape = static_cast<const CutoutShape*>(component.get());
    }
  }

  bool IsWidgetWithOrder() const { return (roles & kIsWidget) && sorting && sorting->Order(); }

  unsigned roles = 0;
  const Sorting* sorting = nullptr;
  const Cutout* cutout = nullptr;
  const CutoutShape* shape = nullptr;
};

uint64_t Joined(uint32_t upper, uint32_t lower) { return uint64_t(upper) << 32 | lower; }

}  // namespace

struct DrawList::Place {
  Inherited inherited;
  int layer = 0;
  int order = 0;
  uint32_t group = kTopGroup;
  // The innermost SortingGroup or Cutout above. An object with a layer of its own leaves the groups of widgets around
  // it, but never this group.
  uint32_t closedGroup = kTopGroup;
  bool isShape = false;
};

bool DrawList::Item::IsDrawnBy(const Camera& camera) const {
  return inherited.camera ? inherited.camera == &camera : camera.HasChannel(object->Channel());
}

Box DrawList::Item::Clip(const Transform& toPixels, const Box& viewport) const {
  return inherited.crop ? toPixels.Bounds(*inherited.crop).CutTo(viewport) : viewport;
}

void DrawList::FillWithDrawables() {
  wantsDrawables = true;
  wanted = {};
  Fill();
}

void DrawList::FillWith(std::span<GameObject* const> objects) {
  wantsDrawables = false;
  wanted = objects;
  Fill();
}

void DrawList::Fill() {
  std::swap(keys, lastKeys);
  keys.clear();
  keys.reserve(lastKeys.size());
  entries.clear();
  items.clear();
  lastGroup = kTopGroup;
  const Place top{.layer = SortingLayers::DefaultRank()};
  for (const auto& scene : Scenes::All()) {
    for (size_t i = 0; i < scene->Roots().size(); ++i) Visit(*scene->Roots()[i], top);
  }
  // Objects move in most frames, but their order rarely changes. So the list is only sorted again if a key has changed.
  if (keys != lastKeys) {
    sortedKeys = keys;
    std::sort(sortedKeys.begin(), sortedKeys.end());
  }
  Emit(kTopGroup);
}

void DrawList::Visit(GameObject& object, const Place& above) {
  if (!object.IsActiveInTree()) return;
  Place place = above;
  const Parts parts(object, place.inherited);
  if (wantsDrawables && place.inherited.alpha <= 0) return;

  if (const Sorting* const sorting = parts.sorting) {
    if (sorting->LayerRank() || parts.IsWidgetWithOrder()) place.group = place.closedGroup;
    place.layer = sorting->LayerRank().value_or(place.layer);
    place.order = sorting->Order().value_or(place.order);
  }
  const bool isShapeAlone = parts.shape && parts.shape->isOwnOnly;
  if (parts.shape && !isShapeAlone) place.isShape = true;
  const bool closes = parts.roles & (kGroups | kCutsOut);
  if (closes || parts.IsWidgetWithOrder()) OpenGroup(object, parts.cutout, place);
  if (closes) place.closedGroup = place.group;

  Item item{.object = &object,
            .isShape = place.isShape || isShapeAlone,
            .isShownShape = parts.shape && parts.shape->isShown,
            .inherited = place.inherited};
  if (!wantsDrawables) {
    if (std::ranges::binary_search(wanted, &object)) Add({item}, place);
  } else if (parts.roles & kDraws) {
    for (const auto& component : object.Components()) {
      if (!component->IsRunning() || !(RolesOf(*component) & kDraws)) continue;
      item.drawable = static_cast<Drawable*>(component.get());
      if (item.drawable->Alpha() > 0) Add({item}, place);
    }
  }
  for (size_t i = 0; i < object.ChildList().size(); ++i) Visit(*object.ChildList()[i], place);
}

void DrawList::OpenGroup(GameObject& object, const Cutout* cutout, Place& place) {
  const Item item{.object = &object, .cutout = wantsDrawables ? cutout : nullptr, .isShape = place.isShape};
  Add({item, ++lastGroup}, place);
  place.group = lastGroup;
  place.order = 0;
  if (cutout) place.isShape = false;
}

void DrawList::Add(const Entry& entry, const Place& place) {
  const uint32_t fromLeastOrder = uint32_t(place.order) - uint32_t(INT32_MIN);
  keys.push_back({Joined(place.group, place.layer), Joined(fromLeastOrder, uint32_t(entries.size()))});
  entries.push_back(entry);
}

void DrawList::Emit(uint32_t group) {
  const auto end = std::lower_bound(sortedKeys.begin(), sortedKeys.end(), Key{Joined(group + 1, 0), 0});
  for (auto key = std::lower_bound(sortedKeys.begin(), end, Key{Joined(group, 0), 0}); key != end; ++key) {
    const Entry& entry = entries[uint32_t(key->orderAndEntry)];
    const bool isGroup = entry.innerGroup != kTopGroup;
    if (!isGroup || entry.item.cutout) items.push_back(entry.item);
    if (!isGroup) continue;
    const size_t first = items.size();
    Emit(entry.innerGroup);
    if (entry.item.cutout) items[first - 1].insideCount = items.size() - first;
  }
}
