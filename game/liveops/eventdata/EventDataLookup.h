#pragma once

#include <typeinfo>
#include <vector>

#include "game/liveops/framework/eventdata/EventFileManager.h"

enum class EventCalenderName;
enum class ZUR_Events;
class EventsDataDownloader;

struct ABTestingEventClass {
  static void Describe(Description<ABTestingEventClass>& type);

  EventCalenderName EventName{};
  Ref<EventsDataDownloader> controller;
};

struct ABTestingOtherEventClass {
  static void Describe(Description<ABTestingOtherEventClass>& type);

  ZUR_Events EventName{};
  Ref<EventsDataDownloader> controller;
};

// The half of ABTestingEventsManager that knows which downloader holds an event's table.
class EventDataLookup : public EventFileManager {
 public:
  static void Describe(Description<EventDataLookup>& type);

  void OnStart() override;

  // `event` is an EventCalenderName or one of the ZUR_Events. None means: use the built-in table.
  template <class T, class Name>
  const T* GetEventData(Name event) const {
    return static_cast<const T*>(Find(event, typeid(T)));
  }

  std::vector<ABTestingEventClass> EventList;
  std::vector<ABTestingOtherEventClass> OtherEventsList;
  bool IsEventAssigned = false;
  bool IsOtherEventAssigned = false;

 private:
  const void* Find(EventCalenderName event, const std::type_info& type) const;
  const void* Find(ZUR_Events event, const std::type_info& type) const;
};
