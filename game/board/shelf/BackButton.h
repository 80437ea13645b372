#pragma once

#include "engine/objects/Component.h"

// The developers' way out of the level scene, without the curtain.
class BackButton final : public Component {
 public:
  static void Describe(Description<BackButton>& type);

  void BackToMainScene();
  void BackToEditor();
};
