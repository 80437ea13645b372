#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/UnusedPayment.h"

// At home, settles what the last game has left open: the reward of a won level, a price whose moves had not arrived, a
// video's gift.
class PendingPayouts final : public Component {
 public:
  // Pays what is noted; home tells of it.
  static void Pay(UnusedPayment::By by);

  void OnStart() override;

 private:
  Routine PayAll();
};
