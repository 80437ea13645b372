#pragma once

#include "engine/objects/Component.h"
#include "game/ports/EventScreensPort.h"

// Answers the lower floors for the events' buttons and panels.
class EventScreens final : public Component, public EventScreensPort {
 public:
  void SetNewsFeedClick(GameObject& button, Callback<> action) override;
  void ManageEventSidePanels(GameObject& place, bool isFromMainMap) override;
  bool IsEventSidePanelShowing() const override;

  void OnCreated() override { EventScreensPort::Provide(this); }
};
