#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/panel/ManageEventSidePanel.h"

class Rect;

// The base of an event's panel beside a level's popup (events/side-panel). The panel is hidden until SlideIn is called.
class EventSidePanel : public Component, public I_EventSidePanel {
 public:
  static void Describe(Description<EventSidePanel>& type);

  void SetMyPopup(GamePopup* basePopup) override;

 protected:
  // These two move the panel in from the right edge of the screen, and out again.
  void SlideIn();
  void SlideOut() { SlideTo(0); }

  // Shows one part of the panel instead of another, and adjusts the panel's height. The cards below it move.
  void ShowInstead(GameObject& shown, GameObject& hidden);

  Ref<Rect> Panel;
  Ref<GamePopup> myPopup;

 private:
  void SlideTo(float share);
  void Place(float share);

  float shareInSight = 0;
  Tween slide;
};
