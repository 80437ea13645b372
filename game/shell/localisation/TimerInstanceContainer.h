#pragma once

#include <string>
#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

// Finds the timer of a live event in the scene by the event's name.
class TimerInstanceContainer final : public Component {
 public:
  struct Entry {
    static void Describe(Description<Entry>& type);

    // The object that has the timer as a component.
    Ref<GameObject> TimerInstance;
    std::string EventName;
  };

  static inline Ref<TimerInstanceContainer> Instance;

  static void Describe(Description<TimerInstanceContainer>& type);

  void Add(const std::string& eventName, GameObject& timer) { Timers.emplace(eventName, &timer); }

  // Returns null for an unknown event. The caller passes the class of the timer, because this folder can't include the
  // live events.
  template <class Timer>
  Timer* GetTimerInstance(std::string_view EventName) const {
    const auto found = Timers.find(EventName);
    return found != Timers.end() && found->second ? found->second->template Get<Timer>() : nullptr;
  }

  void OnStart() override;

 private:
  std::vector<Entry> Container;
  StringMap<Ref<GameObject>> Timers;
};
