#pragma once

#include <string>

#include "engine/objects/Component.h"

class SpriteView;

// Shows a picture from the web in a SpriteView. The picture comes through DownloadImageCacher.
class SpriteURLLoader final : public Component {
 public:
  static void Describe(Description<SpriteURLLoader>& type);

  void OnStartLoadImage();

  void OnStart() override;

  std::string url;
  Ref<SpriteView> spriteRenderer;
  bool isLoadOnStart = false;
};
