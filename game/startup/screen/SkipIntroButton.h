#pragma once

#include <string>

#include "engine/objects/Component.h"

class Button;

// Skips the first level and its story. The button is visible only at level 1, after the start screen, and only if
// cheats are allowed.
class SkipIntroButton final : public Component {
 public:
  static void Describe(Description<SkipIntroButton>& type);

  void OnCreated() override;
  void OnStart() override;

 private:
  void OnSceneUnloaded(const std::string& scene);
  void OnClick();

  Ref<::Button> Button;
  bool _isClicked = false;
};
