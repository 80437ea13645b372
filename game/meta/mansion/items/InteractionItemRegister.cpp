/*
 * Maps a hit area back to the piece that owns it, and connects touch events to the components that
 * handle them. ItemInteractionManager asks GetVisualColliders which piece was hit, and raises the
 * register's events. InteractionEventComponent passes these on to its virtual methods.
 */
#include "game/meta/mansion/items/InteractionItemRegister.h"

#include <algorithm>

#include "engine/input/HitArea.h"
#include "engine/objects/GameObject.h"

REGISTER(InteractionItemRegister);

void InteractionItemRegister::AddItem(ItemVisualBase* piece) {
  // A piece is kept once, however often it is added, so one RemoveItem is enough.
  if (std::ranges::count(itemList, piece, &Ref<ItemVisualBase>::Get) == 0) itemList.push_back(piece);
}

void InteractionItemRegister::AddItems(const ItemVisuals& pieces) {
  for (const Ref<ItemVisualBase>& piece : pieces) AddItem(piece);
}

void InteractionItemRegister::RemoveItem(ItemVisualBase* piece) {
  std::erase_if(itemList, [piece](const Ref<ItemVisualBase>& known) { return known.Get() == piece; });
}

void InteractionItemRegister::RemoveItems(const ItemVisuals& pieces) {
  for (const Ref<ItemVisualBase>& piece : pieces) RemoveItem(piece);
}

ItemVisualBase* InteractionItemRegister::GetVisualColliders(const HitArea& collider) const {
  if (!collider.Object().IsActiveInTree()) return nullptr;
  for (const Ref<ItemVisualBase>& piece : itemList) {
    // Entries whose piece is gone are skipped. If two pieces share a hit area, the one added first
    // wins.
    if (piece && std::ranges::count(piece->VisualColliders, &collider, &Ref<HitArea>::Get) > 0) return piece;
  }
  return nullptr;
}

void InteractionEventComponent::OnCreated() {
  using Self = InteractionEventComponent;
  // The register is created on demand, so the order of the components on the object doesn't
  // matter. A subclass that overrides OnCreated must call this one too, or it gets no touches.
  // OnHoldAborted is not connected here.
  InteractionItemRegister& interactionRegister = Object().GetOrAdd<InteractionItemRegister>();
  interactionRegister.OnPressed.Add(this, &Self::OnPressed);
  interactionRegister.OnHoldStart.Add(this, &Self::OnHoldStart);
  interactionRegister.OnHoldEnd.Add(this, &Self::OnHoldEnd);
  interactionRegister.OnHold.Add(this, &Self::OnHold);
  interactionRegister.OnFocusLost.Add(this, &Self::OnFokusLost);
  interactionRegister.OnPressedDown.Add(this, &Self::OnPressedDown);
}
