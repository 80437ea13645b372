#pragma once

#include "game/ports/Port.h"

class Component;
class GameObject;

// The track of the booster harvest, with its cells and rewards, and the bar on its button.
class HarvestTrackPort : public Port<HarvestTrackPort, PortIs::Awaited> {
 public:
  // Reports the harvest's start, once.
  virtual void StartEvent() {}
  // Scrolls to the active cell, and claims it when its target is met.
  virtual void OpenPanel(GameObject& /*controller*/) {}
  virtual bool IsClaimAnimationPlaying() const { return false; }
  // Lets the bar run up to the progress of the main row.
  virtual void InitProgress(Component& /*bar*/) {}
};
