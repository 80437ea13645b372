#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;

// The events whose screen may open by itself in the main scene.
enum class StartEvent { CarRace, BlastFever, SpringSeason };

struct EventStartCheck {
  // Its start check is in the scene, and active.
  bool isActive = false;
  bool needsNetwork = false;
  bool isReadyToStart = false;
  bool isRewardReady = false;
};

// What the floors below ask of the live events on the screen: their buttons, their panels beside a level, a running
// duel.
class EventScreensPort : public Port<EventScreensPort> {
 public:
  virtual EventStartCheck GetStartCheck(StartEvent /*event*/) { return {}; }
  // Opens the event's screen, or says in a toast why not.
  virtual void PressUnlockButton(StartEvent /*event*/) {}
  virtual void StartGrannyMission() {}
  // If the button belongs to the news feed too, a click there does the same.
  virtual void SetNewsFeedClick(GameObject& /*button*/, Callback<> /*action*/) {}
  // The harvest's bar is in the scene, visible and filled in.
  virtual bool IsReadyForBoosterJump() const { return false; }

  // The popups of a level have an empty place for the panel.
  virtual void ManageEventSidePanels(GameObject& /*place*/, bool /*isFromMainMap*/) {}
  virtual bool IsEventSidePanelShowing() const { return false; }
  virtual bool IsDuelRunning() const { return false; }
};
