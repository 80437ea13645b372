#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace tilematch {

// Base class of the texts that a FloatingTextController shows.
class FloatingTextBaseBehaviour : public Component {
 public:
  virtual void Activate(std::string_view text, float scale) = 0;
};

}  // namespace tilematch
