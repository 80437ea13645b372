#pragma once

#include <array>
#include <memory>

#include "engine/objects/Component.h"

class Image;
class Text;
struct Sprite;

// The booster in the place of the eighth slot. When the player uses it, that slot is free until the end of the level.
class AddSlotBooster final : public Component {
 public:
  static void Describe(Description<AddSlotBooster>& type);

  void OnStart() override;

 private:
  static bool IsLocked();
  void ShowStock();
  void OnTapped();

  Ref<Image> viewImage;
  // The picture for an unlocked booster, then the one for a locked booster.
  std::array<std::shared_ptr<const Sprite>, 2> sprites;
  Ref<Text> txtCount;
};
