#pragma once

#include <string>

#include "engine/objects/Component.h"

class SpriteView;

// Shows a web picture in the world, through the image cache.
class SpriteURLLoader final : public Component {
 public:
  static void Describe(Description<SpriteURLLoader>& type);

  void OnStartLoadImage();

  void OnStart() override;

  std::string url;
  Ref<SpriteView> spriteRenderer;
  bool isLoadOnStart = false;
};
