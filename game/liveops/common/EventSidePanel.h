#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/panel/ManageEventSidePanel.h"

class Rect;

// The base of an event's panel beside a level's popup (events/side-panel). It is hidden until it slides in.
// Field: Panel.
class EventSidePanel : public Component, public I_EventSidePanel {
 public:
  static void Describe(Description<EventSidePanel>& type);

  void SetMyPopup(GamePopup* basePopup) override;

 protected:
  // From beyond the screen's right edge, and back there.
  void SlideIn();
  void SlideOut() { SlideTo(0); }

  // In place of the other; the cards below make room for it.
  void ShowInstead(GameObject& shown, GameObject& hidden);

  Ref<Rect> Panel;
  Ref<GamePopup> myPopup;

 private:
  void SlideTo(float share);
  void Place(float share);

  float shareInSight = 0;
  Tween slide;
};
