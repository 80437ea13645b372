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

// The base class of ABTestingEventsManager. It finds the downloader that holds an event's table.
class EventDataLookup : public EventFileManager {
 public:
  static void Describe(Description<EventDataLookup>& type);

  void OnStart() override;

  // Returns the event's table from the content server, or null if the event must use its built-in one. `event` is a
  // value of EventCalenderName or ZUR_Events.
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
