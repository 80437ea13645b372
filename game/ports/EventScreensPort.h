#pragma once

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;

// What the folders below ask about the live events on the screen: their buttons, their panels beside a level's popup,
// and whether a duel is running.
class EventScreensPort : public Port<EventScreensPort> {
 public:
  // Reports to the analytics that the player has opened the granny's mission.
  virtual void ReportGrannyMissionStart() {}
  // Lets `action` also run when the player clicks on this button's event in the inbox, if it is listed there.
  virtual void SetNewsFeedClick(GameObject& /*button*/, Callback<> /*action*/) {}
  // True if the progress bar of the Booster Harvest is visible, so that won points can fly to it.
  virtual bool IsReadyForBoosterJump() const { return false; }

  // Fills `place`, beside a level's popup, with the panel of the contest that is running.
  virtual void ManageEventSidePanels(GameObject& /*place*/, bool /*isFromMainMap*/) {}
  virtual bool IsEventSidePanelShowing() const { return false; }
  virtual bool IsDuelRunning() const { return false; }
};
