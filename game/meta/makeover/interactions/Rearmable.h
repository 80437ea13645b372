#pragma once

// Base class for tools and props that are used up in a hands-on task. When a task starts, Rearm is called on all of
// them below its `Interactable` objects, so that the task can be played again.
class Rearmable {
 public:
  virtual void Rearm() = 0;

 protected:
  ~Rearmable() = default;
};
