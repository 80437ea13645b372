#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/panel/ManageEventSidePanel.h"

class Rect;
class Text;

// The base of an event's panel beside a level's popup (events/side-panel). It is hidden until it slides in.
// Fields: Panel; of a contest also ownPlace and ownPoints.
class EventSidePanel : public Component, public I_EventSidePanel {
 public:
  static void Describe(Description<EventSidePanel>& type);

  void SetMyPopup(GamePopup* basePopup) override;

 protected:
  // From beyond the screen's right edge, and back there.
  void SlideIn();
  void SlideOut() { SlideTo(0); }

  // The player's own place, from 1 (none before), and points.
  void ShowStanding(int place, std::string points);

  Ref<Rect> Panel;
  Ref<GamePopup> myPopup;

 private:
  void SlideTo(float share);
  void Place(float share);

  Ref<Text> ownPlace;
  Ref<Text> ownPoints;
  float shareInSight = 0;
  Tween slide;
};
