/*
 * Stores an object's own sorting layer and order, and finds the ones that apply to it by climbing
 * through its parents. Disabled components are skipped on the way. Code and content both set the
 * layer through NamedLayer::Set, which keeps name and rank in step.
 */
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

std::string NotListed(std::string_view layer) {
  return Concat("content/settings/layers.json has no sorting layer \"", layer, "\"",
                Strings::Suggestion(layer, SortingLayers::Names()));
}

}  // namespace

void Sorting::Describe(Description<Sorting>& type) {
  type.Field("layer", &Sorting::layer).Field("order", &Sorting::order);
}

Sorting& Sorting::Of(GameObject& object) { return object.GetOrAdd<Sorting>(); }

std::string Sorting::LayerOf(const GameObject& object) {
  const Sorting* const own = EnabledOn<Sorting>(object);
  if (own && !own->Layer().empty()) return own->Layer();
  return object.Parent() ? LayerOf(*object.Parent()) : std::string(SortingLayers::kDefault);
}

// An own order of 0 counts as set and ends the search. A parent with an enabled SortingGroup ends
// it too: under a group with order 5, a child without an order gets 0, not 5. LayerOf has no such
// stop.
int Sorting::OrderOf(const GameObject& object) {
  const Sorting* const own = EnabledOn<Sorting>(object);
  if (own && own->order) return *own->order;
  const GameObject* const parent = object.Parent();
  return parent && !EnabledOn<SortingGroup>(*parent) ? OrderOf(*parent) : 0;
}

Sorting& Sorting::SetLayer(std::string_view name) {
  if (!layer.Set(name)) Fault::Report(NotListed(layer.name));
  return *this;
}

Sorting& Sorting::SetOrder(std::optional<int> value) {
  order = value;
  return *this;
}

bool Sorting::NamedLayer::Set(std::string_view layerName) {
  name = layerName;
  rank = name.empty() ? std::nullopt : SortingLayers::Rank(name);
  if (rank || name.empty()) return true;
  // The unlisted name is kept, so that setting it again after the list has changed can find its
  // rank.
  rank = SortingLayers::DefaultRank();
  return false;
}

void Sorting::NamedLayer::Read(const Json::Node& node, Reading& reading) {
  if (!reading.Expect(node.IsText(), node, "the name of a sorting layer")) return;
  if (!Set(node.Text())) reading.Complain(node, NotListed(name));
}
