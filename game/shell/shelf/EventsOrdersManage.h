#pragma once

#include <vector>

#include "engine/objects/Component.h"

class IEventsStatusInfo {
 public:
  virtual ~IEventsStatusInfo() = default;

  virtual bool IsEventActive() const = 0;
  virtual bool IsEventAlwaysShow() const = 0;
  virtual GameObject* GetObjectToOff() const = 0;
};

// Lists the live events in the order of their buttons.
class EventsOrdersManage final : public Component {
 public:
  static void Describe(Description<EventsOrdersManage>& type);

  std::vector<Ref<IEventsStatusInfo>> AllEvents;
};
