#pragma once

#include <array>
#include <memory>

#include "engine/objects/Component.h"

class Image;
class Text;
struct Sprite;

// Lies in the eighth slot, and gives it free for the rest of the level.
class AddSlotBooster final : public Component {
 public:
  static void Describe(Description<AddSlotBooster>& type);

  void OnStart() override;

 private:
  static bool IsLocked();
  void ShowStock();
  void OnTapped();

  Ref<Image> viewImage;
  // Usable, locked.
  std::array<std::shared_ptr<const Sprite>, 2> sprites;
  Ref<Text> txtCount;
};
