#pragma once

#include "game/meta/mansion/items/InteractionItemRegister.h"

class LongPressArrow;

// Opens the choice panel when the player holds a finger on furniture that has other looks. If the story hasn't offered
// this choice yet, the MapMsgItem on the same object shows a message instead.
class FurnitureHold final : public InteractionEventComponent {
 public:
  void OnCreated() override;
  void OnDisabled() override { TakeArrowAway(); }

 private:
  void OnPressed(ItemVisualBase* /*piece*/) override {}
  void OnHoldStart(ItemVisualBase* piece) override;
  void OnHoldEnd(ItemVisualBase* /*piece*/) override { TakeArrowAway(); }
  void TakeArrowAway();

  Ref<LongPressArrow> arrow;
};
