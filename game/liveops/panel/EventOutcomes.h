#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// The player is told what came of a contest: its popup opens by itself. One at each homecoming, before what is new, and
// one when a round ends under his eyes; those with a prize first. The others keep their buttons until then.
class EventOutcomes final : public Component {
 public:
  static inline Ref<EventOutcomes> Instance;

  // Opens it as soon as the main screen is free. Not any more once he has left it, or has looked himself.
  void TellHere(std::function<bool()> isWaiting, std::function<void()> open);

  void OnCreated() override;

 private:
  Routine OpenWhenFree(std::function<bool()> isWaiting, std::function<void()> open);

  Running telling;
};
