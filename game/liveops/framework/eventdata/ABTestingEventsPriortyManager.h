#pragma once

#include <map>

#include "game/liveops/framework/eventdata/EventFileManager.h"

struct EventPriorityRoot {
  static void Describe(Description<EventPriorityRoot>& type);

  int Index = 0;
  std::string EventName;
  // In minutes since the player was last shown a new event.
  int Time = 0;
  int Priority = 0;
};

// The server's delays and tiers, which hold over the authored ones. The last good file is kept for runs without a
// network. A timer that is made before the file has come keeps its own values for that load.
class ABTestingEventsPriortyManager final : public EventFileManager {
 public:
  // The name of the file, and the key of its stored copy.
  static constexpr char kFileName[] = "Session_Time_Wise_Event";
  static inline Ref<ABTestingEventsPriortyManager> instance;

  // None for an event that is not listed.
  static std::optional<int> GetEventTime(std::string_view eventName);
  static std::optional<int> GetEventPriority(std::string_view eventName);
  // A copy that cannot be read is deleted.
  static bool HasLocalData();

  void LoadEventData();

  void OnCreated() override;
  void OnStart() override { LoadEventData(); }

 private:
  struct EventTimeAndPriority {
    int Time = 0;
    int Priority = 0;
  };

  static const EventTimeAndPriority* Find(std::string_view eventName);
  void TakeFile(const std::optional<std::string>& text);
  bool Apply(std::string_view text);

  std::map<std::string, EventTimeAndPriority, std::less<>> AzureDataDict;
};
