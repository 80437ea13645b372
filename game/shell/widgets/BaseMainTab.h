#pragma once

#include "engine/objects/Component.h"

// A main tab of the task screen.
class BaseMainTab : public Component {
 public:
  virtual void OnOpenedByTabClick() {}
  virtual void SetInteraction(bool /*value*/) {}
};
