#pragma once

#include "engine/objects/Event.h"
#include "game/meta/mansion/items/ItemVisualBase.h"

// The touchable pieces of one thing, and what a finger does to them. The piece is none when the finger has left it.
class InteractionItemRegister final : public Component {
 public:
  void AddItem(ItemVisualBase* piece);
  void AddItems(const ItemVisuals& pieces);
  void RemoveItem(ItemVisualBase* piece);
  void RemoveItems(const ItemVisuals& pieces);
  void RemoveAllItems() { itemList.clear(); }
  // The piece that this hit area stands for, or none.
  ItemVisualBase* GetVisualColliders(const HitArea& collider) const;

  Event<ItemVisualBase*> OnPressed;
  Event<ItemVisualBase*> OnHoldStart;
  Event<ItemVisualBase*> OnHoldEnd;
  Event<ItemVisualBase*> OnHoldAborted;
  Event<ItemVisualBase*> OnHold;
  Event<ItemVisualBase*> OnFocusLost;
  // In every frame of a press or a hold.
  Event<ItemVisualBase*> OnPressedDown;
  Ref<ItemVisualBase> lastActiveVisual;
  ItemVisuals itemList;
};

// The base of what wants to hear the register on its own object.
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
