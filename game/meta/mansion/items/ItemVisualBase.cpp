/*
 * Links pieces to their thing and runs a change on many pieces at once. PreProcessVisualsOf
 * collects the pieces, and ChangeVisuals works on such a list.
 */
#include "game/meta/mansion/items/ItemVisualBase.h"

#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"
#include "game/meta/mansion/items/MapItemBase.h"

void ItemVisualBase::Describe(Description<ItemVisualBase>& type) {
  type.Field("_interactionSceneObject", &ItemVisualBase::InteractionSceneObject)
      .Field("_visualColliders", &ItemVisualBase::VisualColliders);
}

// Item returns null until this has run.
void ItemVisualBase::PreProcess() { _item = Object().GetAbove<MapItemBase>(); }

MapItemBase* ItemVisualBase::Item() const { return _item; }

ItemVisuals PreProcessVisualsOf(GameObject& root) {
  ItemVisuals pieces;
  for (ItemVisualBase* const piece : root.GetBelow<ItemVisualBase>(true)) {
    piece->PreProcess();
    pieces.push_back(piece);
  }
  return pieces;
}

Promise<> ChangeVisuals(Component& owner, const ItemVisuals& pieces, bool visible,
                        const std::function<Promise<>(ItemVisualBase&, float)>& change) {
  // Switch the object on before the changes start, so that they can be seen. When hiding, it stays
  // on until the last change is done.
  if (visible) owner.Object().SetActive(true);
  std::vector<Promise<>> changes;
  for (size_t i = 0; i < pieces.size(); ++i) {
    // Destroyed pieces are skipped but still use up their index, so the others keep their delays.
    if (pieces[i]) changes.push_back(change(*pieces[i], float(i)));
  }
  return AllOf(changes).Then(&owner, [&owner, visible] { owner.Object().SetActive(visible); });
}
