#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/ports/EventScreensPort.h"

// Answers the lower floors for the events' buttons and panels. An event gives its own answers here, and they hold for
// as long as their owner lives.
class EventScreens final : public Component, public EventScreensPort {
 public:
  // The granny's button in the HUD has been pressed.
  static inline Event<> OnStartGrannyMission;

  static void SetDuelRunningCheck(Ref<Tracked> owner, std::function<bool()> isRunning);
  static bool HasRunningDuel();
  static void SetBoosterJumpCheck(Ref<Tracked> owner, std::function<bool()> isReady);

  void StartGrannyMission() override { OnStartGrannyMission.Raise(); }
  void SetNewsFeedClick(GameObject& button, Callback<> action) override;
  bool IsReadyForBoosterJump() const override;
  void ManageEventSidePanels(GameObject& place, bool isFromMainMap) override;
  bool IsEventSidePanelShowing() const override;
  bool IsDuelRunning() const override { return HasRunningDuel(); }

  void OnCreated() override { EventScreensPort::Provide(this); }
};
