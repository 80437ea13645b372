#pragma once

#include "game/meta/mansion/items/InteractionItemRegister.h"

class LongPressArrow;

// A long press on furniture that has other looks opens its choice, as soon as the story has offered that once.
// Until then the MapMsgItem beside it tells why not.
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
