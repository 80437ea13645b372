#pragma once

#include "engine/objects/Component.h"

// Sells an event's product. Belongs beside the StoreButton of events/buy, and passes each purchase to the PurchaseDesk.
// The event itself delivers the product; see RegisterDelivery.
class EventProductButton final : public Component {
 public:
  void OnCreated() override;
};
