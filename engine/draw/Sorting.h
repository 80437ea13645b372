#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"

// Sets the sorting layer of its object, the order within the layer, or both. Everything below the object inherits them,
// unless it has its own. Without any, the layer is "Default" and the order 0. engine/draw/README.md has the whole rule.
// Fields: "layer", "order".
class Sorting final : public Component {
 public:
  static void Describe(Description<Sorting>& type);

  // Returns the object's Sorting component. Adds one if there is none.
  static Sorting& Of(GameObject& object);
  // These two return what applies to the object, whether it is the object's own or inherited. OrderOf also inherits
  // from a Cutout or a widget with an order, although orders start at 0 inside these.
  static std::string LayerOf(const GameObject& object);
  static int OrderOf(const GameObject& object);

  // The object's own layer, or an empty text if the layer is inherited. The name must be listed in
  // content/settings/layers.json. Any other name is reported as a fault and sorted as "Default".
  const std::string& Layer() const { return layer.name; }
  Sorting& SetLayer(std::string_view name);
  // The object's own order. Without a value, the order is inherited.
  std::optional<int> Order() const { return order; }
  Sorting& SetOrder(std::optional<int> value);

  // Where the object's own layer lies among all layers. Grows from back to front.
  std::optional<int> LayerRank() const { return layer.rank; }

 private:
  struct NamedLayer {
    // Returns false if the name isn't listed.
    bool Set(std::string_view layerName);
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const { return name; }

    std::string name;
    std::optional<int> rank;
  };

  NamedLayer layer;
  std::optional<int> order;
};

// Sorts its object and everything below it as one thing, at the object's layer and order. Layers and orders below the
// object are only compared with each other.
class SortingGroup final : public Component {};
