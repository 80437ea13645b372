#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "game/core/items/AllEvents.h"

// What an event had stored of a round that is over, and whose outcome the player has been told. A clock that was ahead
// may have ended it too early: once that is put right, the round goes on with all that he had in it.
class ClosedRounds final : public Component {
 public:
  // Before its entries are deleted. One that is not over is given up, and is not kept.
  static void Keep(AllEvents event, DateTime end);
  static void Forget(AllEvents event);

  void OnStart() override;
};
