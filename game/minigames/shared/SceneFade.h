#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class Image;

// Darkens the screen, changes the scene and brightens again; it exists only for so long. While it darkens, the game's
// time stands still, so that nothing is won or lost in a scene that the player has left.
class SceneFade final : public Component {
 public:
  static void Describe(Description<SceneFade>& type);

  // `onCovered` runs when nothing of the old scene is seen any more.
  static void To(std::string scene, Callback<> onCovered);
  // Until the new scene is there.
  static bool IsLeaving() { return instance && instance->isLeaving; }

 private:
  void Darken(std::string scene, Callback<> onCovered);
  void Brighten();

  static inline Ref<SceneFade> instance;

  Ref<Image> veil;
  Tween fade;
  bool isLeaving = false;
};
