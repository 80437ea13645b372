#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/framework/register/LiveEvents.h"

// Shows at home what was paid while the player did not look, all together, and where it is from. It is stored until
// then.
class ResetPayments final : public Component {
 public:
  // `source` is the term of an event's name, or of what else has paid.
  static void Note(const LiveEvent::Rewards& paid, const std::string& source);
  // Whatever was given without its ceremony.
  static void NoteUntold();
  // The one source that is a sentence: it stands below the others' names.
  static constexpr char kInterrupted[] = "level.interrupted";

  void OnCreated() override;

 private:
  Routine CatchUp();

  Running catchingUp;
};
