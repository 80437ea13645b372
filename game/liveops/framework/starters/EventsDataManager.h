/*
 * Holds the running events and passes on three level results (won, lost and quit) as static
 * events, so raising one needs no instance. The list belongs to the instance, so callers reach it
 * through `instance`, which OnCreated sets.
 */
#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/liveops/framework/starters/IBasicEvent.h"

// The list of the IBasicEvents that run now. EventsStarterController fills it.
class EventsDataManager final : public Component {
 public:
  static inline Ref<EventsDataManager> instance;
  static inline Event<> onLevelWinEventCallback;
  static inline Event<> onLevelLoseEventCallback;
  static inline Event<> onLevelQuitEventCallback;

  static void RaiseOnLevelWinEventCallback() { onLevelWinEventCallback.Raise(); }
  static void RaiseOnLevelLoseEventCallback() { onLevelLoseEventCallback.Raise(); }
  static void RaiseOnLevelQuitEventCallback() { onLevelQuitEventCallback.Raise(); }

  void AddEvent(const Ref<IBasicEvent>& event);
  // Does nothing if the event isn't in the list.
  void RemoveEvent(const Ref<IBasicEvent>& event) { std::erase(myRunningEvents, event); }
  std::vector<EventStateData> GetEventStateDataOfRunningEvent() const { return {}; }

  void OnCreated() override;

  std::vector<Ref<IBasicEvent>> myRunningEvents;
};
