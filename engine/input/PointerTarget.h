#pragma once

#include "engine/input/Touch.h"

// Implement this in a component that takes touches: on a widget within its Rect, on an object in the world within its
// HitArea.
// A touch goes to the first object that has such components, from the touched object upwards. All such components of
// that object hear it.
class PointerTarget {
 public:
  virtual void OnPressed(const Touch&) {}
  // Called in every frame after the press, until the release.
  virtual void OnHeld(const Touch&) {}
  // Called once for each press, wherever the finger is by then.
  virtual void OnReleased(const Touch&) {}
  // Called after OnReleased, if the finger was lifted over the pressed object.
  virtual void OnClicked(const Touch&) {}
  // These two are called when a finger moves onto the object or away from it, wherever that finger was pressed.
  virtual void OnEntered(const Touch&) {}
  virtual void OnLeft(const Touch&) {}
  // OnDragBegan is called when the finger has moved 3 mm, OnDragged then in every frame, and OnDragEnded just before
  // OnReleased.
  virtual void OnDragBegan(const Touch&) {}
  virtual void OnDragged(const Touch&) {}
  virtual void OnDragEnded(const Touch&) {}

  // If one PointerTarget of an object returns false, none of them hears a press. The object still covers what is behind
  // it.
  virtual bool IsInteractable() const { return true; }
  // How far outside its Rect a widget still takes touches.
  virtual float TouchMargin() const { return 0; }

  // Return true to get the drag that is beginning. The pressed object is asked first, then those above it. If none
  // returns true, the pressed object gets the drag. For example, a Slider returns true for drags along itself, so that
  // the Scroll around it stays still.
  virtual bool ClaimsDrag(const Touch&) const { return false; }
  // Return true to get the press instead of the touched object. Only objects above the touched one are asked.
  virtual bool InterceptsPress(const Touch&) { return false; }
  // Called when the mouse wheel is turned; up and right are positive. Return false to pass this on to the objects
  // above.
  virtual bool OnWheel(Vec2 /*notches*/) { return false; }

 protected:
  ~PointerTarget() = default;
};
