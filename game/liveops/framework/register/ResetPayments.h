#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/framework/register/LiveEvents.h"

// Shows at home what resets have paid, all together. It is stored until then.
class ResetPayments final : public Component {
 public:
  static void Note(const LiveEvent::Rewards& paid);

  void OnCreated() override;

 private:
  void JoinSessionStart();
};
