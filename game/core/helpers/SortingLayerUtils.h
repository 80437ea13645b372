#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Ref.h"

class GameObject;
class SpriteView;

// Moves an object's sprites to another sorting layer or order, for example above the board, and back.
namespace SortingLayerUtils {

// Each sprite with the layer that was set on it before. The text is empty if the sprite had taken over its parent's
// layer.
using PreviousLayers = std::vector<std::pair<Lease<SpriteView>, std::string>>;

// Changes the layer of all sprites on the root and on active objects below it. Returns their layers from before.
PreviousLayers ChangeAllLayerNames(GameObject& root, std::string_view layerName);
// Moves the sprites back to their layers. Leaves out sprites that were destroyed or returned to the pool in the
// meantime.
void ApplyPreviousLayers(const PreviousLayers& layers);
// Adds `amount` to the sorting orders of all sprites on and below the root, also inactive ones. The root's own sprite
// moves by twice the amount. Call this again with the negative amount to undo it.
void IncreaseAllSortingOrders(GameObject& root, int amount);

}  // namespace SortingLayerUtils
