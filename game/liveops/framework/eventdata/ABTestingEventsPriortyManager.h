#pragma once

#include <map>

#include "game/liveops/framework/eventdata/EventFileManager.h"

struct EventPriorityRoot {
  static void Describe(Description<EventPriorityRoot>& type);

  int Index = 0;
  std::string EventName;
  // How many minutes after the last new event this one may appear.
  int Time = 0;
  int Priority = 0;
};

// Downloads the delay and the priority of each event. They replace the values in content/collections/schedules/.
// Without a network, the last file that could be read is used. If the file arrives after an event's button was created,
// the button uses it when the main scene is loaded again.
class ABTestingEventsPriortyManager final : public EventFileManager {
 public:
  // The file's name on the content server. Its copy in the local store has the same name.
  static constexpr char kFileName[] = "Session_Time_Wise_Event";
  static inline Ref<ABTestingEventsPriortyManager> instance;

  // These two return null if the file doesn't list the event.
  static std::optional<int> GetEventTime(std::string_view eventName);
  static std::optional<int> GetEventPriority(std::string_view eventName);
  // True if there is a readable copy of the file in the local store. Deletes an unreadable one.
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
