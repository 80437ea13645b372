/*
 * Gives the object a canvas on start, unless it already has one, and then applies the layer and
 * order, which are both described as fields, to its sorting.
 */
#include "game/core/helpers/RuntimeSortingChanger.h"

#include "engine/draw/Sorting.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Canvas.h"

REGISTER(RuntimeSortingChanger);

void RuntimeSortingChanger::Describe(Description<RuntimeSortingChanger>& type) {
  type.Field("sortingLayerName", &RuntimeSortingChanger::sortingLayerName)
      .Field("orderInLayer", &RuntimeSortingChanger::orderInLayer);
}

void RuntimeSortingChanger::OnStart() {
  Object().GetOrAdd<Canvas>();
  Sorting::Of(Object()).SetLayer(sortingLayerName).SetOrder(orderInLayer);
}
