#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;

// Darkens the screen, loads another scene, brightens the screen again, and then destroys itself. While the screen
// darkens, the game's time stands still, so that nothing is won or lost in a scene that the player has left.
class SceneFade final : public Component {
 public:
  static void Describe(Description<SceneFade>& type);

  // `onCovered` runs when the screen is dark, just before the new scene is loaded.
  static void To(std::string scene, Callback<> onCovered);
  // True from the start of the change until the new scene is loaded.
  static bool IsLeaving() { return instance && instance->isLeaving; }

 private:
  void Darken(std::string scene, Callback<> onCovered);
  void Brighten();

  static inline Ref<SceneFade> instance;

  Ref<Image> veil;
  Tween fade;
  bool isLeaving = false;
};
