#pragma once

#include "engine/objects/Component.h"
#include "game/liveops/framework/register/LiveEvents.h"

// What an event stores belongs to a round: a day, a week, a pass's month. It is never wiped. When another round has
// come, the event pays what the last one owes and puts it aside with all that was gathered in it. A clock that was
// ahead may have ended it too early: once that is put right it goes on, and the one that came too early when its time
// has come.
class Rounds final : public Component {
 public:
  // The event goes on in the present round. Whoever reads or counts calls this first. True when it was in another one.
  static bool Follow(AllEvents event);
  // The same in two steps, for who has to wait for something in between.
  static bool IsOver(AllEvents event);
  static void Begin(AllEvents event);
  // For an event that keeps no calendar in the register: whether `present` has followed the stored round. Never while
  // the clock is in doubt, and not backwards in time, unless to one that was put aside: whoever else is behind what is
  // stored goes on in that round, for at most its length.
  static bool IsOver(AllEvents event, DateTime stored, const Purse::Round& present);
  // The one to which belongs what is stored.
  static Purse::Round Stored(AllEvents event);
  // A gift of it, which a player gets once, however many devices he has. Who claims it pays it too.
  static bool IsPaid(AllEvents event, std::string_view gift);
  static void Claim(AllEvents event, std::string_view gift, const Purse::Items& items);

  // The player has been told what came of a contest, and its group goes. One that is not over is given up.
  static void Close(AllEvents event);
  // The same before its entries are deleted, for one that does not end with its schedule.
  static void PutAside(AllEvents event, DateTime end);
  static void Forget(AllEvents event);

  void OnStart() override;
};
