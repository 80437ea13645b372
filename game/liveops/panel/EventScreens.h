#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/ports/EventScreensPort.h"

// Lets lower layers use the buttons and panels of events, through EventScreensPort. Some questions only an event can
// answer, for example whether a duel is running. The event sets a function for that here, which is called as long as
// its owner exists.
class EventScreens final : public Component, public EventScreensPort {
 public:
  // Raised when the player presses the granny's button on the main screen.
  static inline Event<> OnReportGrannyMissionStart;

  static void SetDuelRunningCheck(Ref<Tracked> owner, std::function<bool()> isRunning);
  static bool HasRunningDuel();
  static void SetBoosterJumpCheck(Ref<Tracked> owner, std::function<bool()> isReady);

  void ReportGrannyMissionStart() override { OnReportGrannyMissionStart.Raise(); }
  void SetNewsFeedClick(GameObject& button, Callback<> action) override;
  bool IsReadyForBoosterJump() const override;
  void ManageEventSidePanels(GameObject& place, bool isFromMainMap) override;
  bool IsEventSidePanelShowing() const override;
  bool IsDuelRunning() const override { return HasRunningDuel(); }

  void OnCreated() override { EventScreensPort::Provide(this); }
};
