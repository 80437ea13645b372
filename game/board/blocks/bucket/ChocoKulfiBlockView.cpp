/*
 * Adds `extraOrder` to the order it is given and hands the sum to the bucket's sorting group: by
 * default, order 10 becomes 6510.
 */
#include "game/board/blocks/bucket/ChocoKulfiBlockView.h"

#include "engine/draw/Sorting.h"

REGISTER(ChocoKulfiBlockView);

void ChocoKulfiBlockView::Describe(Description<ChocoKulfiBlockView>& type) {
  type.Base<LayeredBlockView>()
      .Field("mySortingGroup", &ChocoKulfiBlockView::mySortingGroup)
      .Field("extraOrder", &ChocoKulfiBlockView::extraOrder);
}

void ChocoKulfiBlockView::SetOrderLayer(int order, int /*baseSortingOrder*/) {
  mySortingGroup->SetOrder(order + extraOrder);
}
