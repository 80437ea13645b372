#pragma once

#include "engine/objects/Component.h"

namespace Dovrane {

// For trying masks out: a button that makes every cover whole again.
class SampleSceneControls final : public Component {
 public:
  static void Describe(Description<SampleSceneControls>& type);

  void OnRestoreClick();
};

}  // namespace Dovrane
