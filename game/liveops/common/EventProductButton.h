#pragma once

#include "engine/objects/Component.h"

// Beside the StoreButton of events/buy: hands the purchase to the desk, which calls the event's own delivery.
class EventProductButton final : public Component {
 public:
  void OnCreated() override;
};
