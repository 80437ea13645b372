#pragma once

#include "engine/input/Touch.h"

// What a component implements to take touches: on a widget within its Rect, on a world object within a HitArea.
// A touch goes to the first object with such components at or above the one that was hit, and there to all of them.
class PointerTarget {
 public:
  virtual void OnPressed(const Touch&) {}
  // In every further frame until the release.
  virtual void OnHeld(const Touch&) {}
  // Once for each press, wherever the finger is.
  virtual void OnReleased(const Touch&) {}
  // After OnReleased, when the finger lifted over the pressed target.
  virtual void OnClicked(const Touch&) {}
  // A finger has come over it or gone away, wherever that finger was pressed.
  virtual void OnEntered(const Touch&) {}
  virtual void OnLeft(const Touch&) {}
  // After 3 mm; then in every frame of the drag; then before OnReleased.
  virtual void OnDragBegan(const Touch&) {}
  virtual void OnDragged(const Touch&) {}
  virtual void OnDragEnded(const Touch&) {}

  // While one target of an object says no, the object still hides what is below it, but hears of no press.
  virtual bool IsInteractable() const { return true; }
  // How far beyond its Rect a widget can be hit.
  virtual float TouchMargin() const { return 0; }

  // A drag that begins goes to the first target at or above the pressed one that claims it, else to the pressed one.
  // Say yes to keep a drag from a Scroll around you.
  virtual bool ClaimsDrag(const Touch&) const { return false; }
  // Asked of the targets above the pressed one; who says yes gets the press in its place.
  virtual bool InterceptsPress(const Touch&) { return false; }
  // Notches of the mouse wheel, up and right positive. False hands them on to the targets above.
  virtual bool OnWheel(Vec2 /*notches*/) { return false; }

 protected:
  ~PointerTarget() = default;
};
