#pragma once

#include <functional>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

class EventButtonHolder;
class WeekMonthlyEventTimer;

// Lists an event in the inbox. Belongs on the object of the event's button. In the template it must come after the
// button's `WeekMonthlyEventTimer`, which has to start first.
class NewsFeedEventBtnState final : public Component {
 public:
  static void Describe(Description<NewsFeedEventBtnState>& type);

  bool IsEventUnlockedAndActive() const;
  bool HasClaimAvailable() const;
  // These two run when the player taps "Go" or "Collect" in the event's row in the inbox. If nothing listens to the
  // click, the event opens as if the player had tapped its own button.
  void Go();
  void Collect();

  void OnStart() override;

  AllEvents EventName = AllEvents::none;
  Calls<> EventUnlockedClick;
  Calls<> EventClaimClick;
  // Returns whether the event has something to claim, for `HasClaimAvailable`. The inbox itself asks
  // `RewardClaimManger`.
  std::function<bool()> checkEventClaim;

 private:
  Ref<EventButtonHolder> buttonHolder;
  Ref<WeekMonthlyEventTimer> eventTimer;
  bool IsSameClickEvent = false;
};
