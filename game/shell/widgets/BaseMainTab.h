#pragma once

#include "engine/objects/Component.h"

// Base class for the main tabs of the task screen.
class BaseMainTab : public Component {
 public:
  virtual void OnOpenedByTabClick() {}
  virtual void SetInteraction(bool /*value*/) {}
};
