#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;

// What the floors below ask of the live events on the screen: their buttons, their panels beside a level, a running
// duel.
class EventScreensPort : public Port<EventScreensPort> {
 public:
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
