#pragma once

#include "engine/objects/Component.h"

class SpriteView;

// Sets the colour of a sprite to that of the picked option, for example the dye on a brush.
class SpineColorPicker final : public Component {
 public:
  static void Describe(Description<SpineColorPicker>& type);

  void OnStart() override;

 private:
  Ref<SpriteView> SpineDependentImage;
};
