#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace tilematch {

// What a FloatingTextController spawns.
class FloatingTextBaseBehaviour : public Component {
 public:
  virtual void Activate(std::string_view text, float scale) = 0;
};

}  // namespace tilematch
