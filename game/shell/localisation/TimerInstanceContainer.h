#pragma once

#include <string>
#include <vector>

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"

// The timers of a scene's live events, by the names of the events.
class TimerInstanceContainer final : public Component {
 public:
  struct Entry {
    static void Describe(Description<Entry>& type);

    // The object that carries the timer.
    Ref<GameObject> TimerInstance;
    std::string EventName;
  };

  static inline Ref<TimerInstanceContainer> Instance;

  static void Describe(Description<TimerInstanceContainer>& type);

  void Add(const std::string& eventName, GameObject& timer) { Timers.emplace(eventName, &timer); }

  // The caller names the timer's class, which belongs to the live events. None for an unknown event.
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
