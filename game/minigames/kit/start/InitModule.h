#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace tilematch {

class Initialiser;

// Sets up one service of the kit, for example its sounds. The template `tilematch/kit` lists the modules.
class InitModule : public Component {
 public:
  virtual std::string_view ModuleName() const { return "Default Module"; }
  virtual void CreateComponent(Initialiser& initialiser) = 0;
};

}  // namespace tilematch
