#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// At home, settles the board on which the last game has ended: that of a level, or of another game that is paid for.
class LastLevel final : public Component {
 public:
  // The term for what comes back because the phone had closed it.
  static constexpr char kInterrupted[] = "level.interrupted";

  void OnStart() override;

 private:
  Routine Settle();
};
