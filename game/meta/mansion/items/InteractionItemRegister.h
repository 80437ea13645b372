#pragma once

#include "engine/objects/Event.h"
#include "game/meta/mansion/items/ItemVisualBase.h"

// Knows which pieces of one thing can be touched, and raises events when a finger touches them. The events pass the
// touched piece, or null if the finger has left the thing.
class InteractionItemRegister final : public Component {
 public:
  void AddItem(ItemVisualBase* piece);
  void AddItems(const ItemVisuals& pieces);
  void RemoveItem(ItemVisualBase* piece);
  void RemoveItems(const ItemVisuals& pieces);
  void RemoveAllItems() { itemList.clear(); }
  // Returns the piece to which the hit area belongs, or null.
  ItemVisualBase* GetVisualColliders(const HitArea& collider) const;

  Event<ItemVisualBase*> OnPressed;
  Event<ItemVisualBase*> OnHoldStart;
  Event<ItemVisualBase*> OnHoldEnd;
  Event<ItemVisualBase*> OnHoldAborted;
  Event<ItemVisualBase*> OnHold;
  Event<ItemVisualBase*> OnFocusLost;
  // Raised in every frame while the finger rests on the thing.
  Event<ItemVisualBase*> OnPressedDown;
  Ref<ItemVisualBase> lastActiveVisual;
  ItemVisuals itemList;
};

// Base class for components that react to touches. They listen to the InteractionItemRegister of their own object.
class InteractionEventComponent : public Component {
 public:
  void OnCreated() override;

 protected:
  virtual void OnPressed(ItemVisualBase* piece) = 0;
  virtual void OnHoldStart(ItemVisualBase* /*piece*/) {}
  virtual void OnHoldEnd(ItemVisualBase* /*piece*/) {}
  virtual void OnHold(ItemVisualBase* /*piece*/) {}
  virtual void OnFokusLost(ItemVisualBase* /*piece*/) {}
  virtual void OnPressedDown(ItemVisualBase* /*piece*/) {}
};
