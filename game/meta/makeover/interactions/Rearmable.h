#pragma once

// For a tool or prop that a play uses up. Arming a record calls it on all that lie in its `Interactable` objects.
class Rearmable {
 public:
  virtual void Rearm() = 0;

 protected:
  ~Rearmable() = default;
};
