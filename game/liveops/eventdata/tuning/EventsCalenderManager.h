#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Strings.h"
#include "game/liveops/framework/schedule/EventDayData.h"

struct EventCalenderVersion {
  static void Describe(Description<EventCalenderVersion>& type);

  std::string Version;
  std::vector<std::shared_ptr<EventDayData>> EventList;
};

// An event's schedule as one line of a spreadsheet.
struct EventCSVClass : EventWindow<std::string, std::string, std::string, std::string> {
  static void Describe(Description<EventCSVClass>& type);
};

struct EventCalenderVersionCSV {
  static void Describe(Description<EventCalenderVersionCSV>& type);

  std::vector<EventCSVClass> EventList;
};

// Exports the schedules of all events to `JsonData`, for the designers' spreadsheet.
class EventsCalenderManager final : public Component {
 public:
  static void Describe(Description<EventsCalenderManager>& type);

  // Returns the values as numbers in one text, for example "{1,3}".
  template <class T>
  static std::string GetStringOfList(const std::vector<T>& list) {
    std::vector<std::string> numbers;
    for (const T item : list) numbers.push_back(std::to_string(static_cast<int>(item)));
    return Concat("{", Strings::Join(numbers, ","), "}");
  }

  void CreateCSVListClass();

  EventCalenderVersion eventsData;
  EventCalenderVersionCSV eventsDataCSV;
  std::string JsonData;
};
