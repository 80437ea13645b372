#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Ref.h"

class GameObject;
class SpriteView;

// Lifts a tree of sprites above the board, and puts it back.
namespace SortingLayerUtils {

// Each sprite with the layer that it had of its own; empty where it took its parent's.
using PreviousLayers = std::vector<std::pair<Lease<SpriteView>, std::string>>;

// Moves the sprites on the root and its active descendants.
PreviousLayers ChangeAllLayerNames(GameObject& root, std::string_view layerName);
// Passes over sprites that have been destroyed or given back to the pool since.
void ApplyPreviousLayers(const PreviousLayers& layers);
// Inactive sprites too. The root's own sprite moves by twice the amount; the negated amount undoes it all.
void IncreaseAllSortingOrders(GameObject& root, int amount);

}  // namespace SortingLayerUtils
