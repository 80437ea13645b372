#pragma once

#include "engine/objects/Component.h"

// For developers. Leaves the level scene at once, without the curtain that players see.
class BackButton final : public Component {
 public:
  static void Describe(Description<BackButton>& type);

  void BackToMainScene();
  void BackToEditor();
};
