#pragma once

#include <functional>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

class EventButtonHolder;
class WeekMonthlyEventTimer;

// Puts an event's button into the inbox. List it after the button's timer, which must have started.
class NewsFeedEventBtnState final : public Component {
 public:
  static void Describe(Description<NewsFeedEventBtnState>& type);

  bool IsEventUnlockedAndActive() const;
  bool HasClaimAvailable() const;
  // A click that has no listeners of its own is the timer's.
  void Go();
  void Collect();

  void OnStart() override;

  AllEvents EventName = AllEvents::none;
  Calls<> EventUnlockedClick;
  Calls<> EventClaimClick;
  // Lets the button of an ended event into the inbox, whose cells ask RewardClaimManger.
  std::function<bool()> checkEventClaim;

 private:
  Ref<EventButtonHolder> buttonHolder;
  Ref<WeekMonthlyEventTimer> eventTimer;
  bool IsSameClickEvent = false;
};
