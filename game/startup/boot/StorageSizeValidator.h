#pragma once

#include "engine/objects/Ref.h"
#include "game/core/store/I_Dependency.h"

// Whether the disk had room for the reserve file when the game started.
class StorageSizeValidator final : public Tracked, public I_Dependency {
 public:
  void Initialize();
  bool IsSatisfied() override { return _hasSpace; }

 private:
  bool _hasSpace = false;
};
