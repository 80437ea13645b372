#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/objects/Component.h"

// Gives its object a sorting layer, an order in it, or both. All below take them over unless they have their own;
// at the top they are "Default" and 0. engine/draw/README.md has the whole rule. Fields: "layer", "order".
class Sorting final : public Component {
 public:
  static void Describe(Description<Sorting>& type);

  // The object's component, added when it has none.
  static Sorting& Of(GameObject& object);
  // What holds for the object, be it its own or taken over.
  static std::string LayerOf(const GameObject& object);
  static int OrderOf(const GameObject& object);

  // A name of content/settings/layers.json; another one is a fault and sorts as "Default". Empty: not its own.
  const std::string& Layer() const { return layer.name; }
  Sorting& SetLayer(std::string_view name);
  // None: not its own.
  std::optional<int> Order() const { return order; }
  Sorting& SetOrder(std::optional<int> value);

  // The place of its own layer among all, from back to front.
  std::optional<int> LayerRank() const { return layer.rank; }

 private:
  struct NamedLayer {
    // False when the name is not listed.
    bool Set(std::string_view layerName);
    void Read(const Json::Node& node, Reading& reading);
    Json::Node Write() const { return name; }

    std::string name;
    std::optional<int> rank;
  };

  NamedLayer layer;
  std::optional<int> order;
};

// This object and all below stand in the drawing order as one, at the object's layer and order. Layers and orders below
// count only among themselves.
class SortingGroup final : public Component {};
