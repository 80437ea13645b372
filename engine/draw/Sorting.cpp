#include "engine/draw/Sorting.h"

#include "engine/draw/SortingLayers.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

REGISTER(Sorting);
REGISTER(SortingGroup);

namespace {

template <class T>
const T* EnabledOn(const GameObject& object) {
  const T* const found = object.Get<T>();
  return found && found->IsEnabled() ? found : nullptr;
}

}  // namespace

void Sorting::Describe(Description<Sorting>& type) {
  type.Field("layer", &Sorting::layer).Field("order", &Sorting::order).AfterChange(&Sorting::FindRank);
}

Sorting& Sorting::Of(GameObject& object) { return object.GetOrAdd<Sorting>(); }

std::string Sorting::LayerOf(const GameObject& object) {
  const Sorting* const own = EnabledOn<Sorting>(object);
  if (own && !own->layer.empty()) return own->layer;
  return object.Parent() ? LayerOf(*object.Parent()) : std::string(SortingLayers::kDefault);
}

int Sorting::OrderOf(const GameObject& object) {
  const Sorting* const own = EnabledOn<Sorting>(object);
  if (own && own->order) return *own->order;
  const GameObject* const parent = object.Parent();
  return parent && !EnabledOn<SortingGroup>(*parent) ? OrderOf(*parent) : 0;
}

Sorting& Sorting::SetLayer(std::string_view name) {
  layer = name;
  FindRank();
  return *this;
}

Sorting& Sorting::SetOrder(std::optional<int> value) {
  order = value;
  return *this;
}

void Sorting::FindRank() {
  if (layer.empty()) return rank.reset();
  rank = SortingLayers::Rank(layer);
  if (rank) return;
  rank = SortingLayers::DefaultRank();
  Fault::Report(Concat("content/settings/layers.json has no sorting layer \"", layer, "\"",
                       Strings::Suggestion(layer, SortingLayers::Names())));
}
