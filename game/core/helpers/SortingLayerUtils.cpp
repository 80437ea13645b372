#include "game/core/helpers/SortingLayerUtils.h"

#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"

namespace SortingLayerUtils {

PreviousLayers ChangeAllLayerNames(GameObject& root, std::string_view layerName) {
  PreviousLayers previous;
  for (SpriteView* const view : root.GetBelow<SpriteView>()) {
    Sorting& sorting = Sorting::Of(view->Object());
    previous.emplace_back(view, sorting.Layer());
    sorting.SetLayer(layerName);
  }
  return previous;
}

void ApplyPreviousLayers(const PreviousLayers& layers) {
  for (const auto& [view, layer] : layers) {
    if (view) Sorting::Of(view->Object()).SetLayer(layer);
  }
}

void IncreaseAllSortingOrders(GameObject& root, int amount) {
  // Read all orders before changing any. A sprite without an order of its own takes over its parent's, which may change
  // below.
  std::vector<std::pair<SpriteView*, int>> orders;
  for (SpriteView* const view : root.GetBelow<SpriteView>(true)) {
    orders.emplace_back(view, view->SortingOrder() + (&view->Object() == &root ? 2 * amount : amount));
  }
  for (const auto& [view, order] : orders) view->SetSortingOrder(order);
}

}  // namespace SortingLayerUtils
