#pragma once

#include "engine/objects/Component.h"

namespace Dovrane {

// For testing pictures whose cover the player rubs away: a button that restores all covers.
class SampleSceneControls final : public Component {
 public:
  static void Describe(Description<SampleSceneControls>& type);

  void OnRestoreClick();
};

}  // namespace Dovrane
