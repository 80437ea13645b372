#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Particles;

// Tints particles to match the option that the player has picked. `binderImages` holds the colour for each picture that
// the option may give to the slot `SlotName`.
class ParticlesSystemColorPicker final : public Component {
 public:
  struct SpriteBinder {
    static void Describe(Description<SpriteBinder>& type);

    Color mySprite;
    // The path of the slot's picture.
    std::string SlotSprite;
  };

  static void Describe(Description<ParticlesSystemColorPicker>& type);

  void OnStart() override;

 private:
  std::string SlotName;
  Ref<Particles> SpineDependentImage;
  std::vector<SpriteBinder> binderImages;
};
